#pragma once

#include "base/Result.h"
#include "engine/object/Ref.h"

class AutoAnimator;
class NavigationAgent;
class SceneObject;
class SpriteRenderer;

namespace Game::Effect {
class TSEffect1;
}

/// The components of a soldier's template that a unit needs.
struct SoldierModel {
    /// Fails if a component is missing, or the frames of a state and facing. The error reads like `has no "shadow"`.
    static Result<SoldierModel> Of(const SceneObject& model);

    Ref<NavigationAgent> agent;
    Ref<AutoAnimator> animator;
    Ref<SpriteRenderer> body;
    Ref<SpriteRenderer> shadow;
    Ref<Game::Effect::TSEffect1> dieEffect;
    /// May be empty: only some soldiers have one.
    Ref<Game::Effect::TSEffect1> soliderEffect;
};
