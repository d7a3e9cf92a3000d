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

/// The parts of a soldier's template that a unit works with.
struct SoldierModel {
    /// Fails, with words like `has no "shadow"`, if a part is missing, or the frames of a state for some facing.
    static Result<SoldierModel> Of(const SceneObject& model);

    Ref<NavigationAgent> agent;
    Ref<AutoAnimator> animator;
    Ref<SpriteRenderer> body;
    Ref<SpriteRenderer> shadow;
    Ref<Game::Effect::TSEffect1> dieEffect;
    /// Only soldiers who flash need one.
    Ref<Game::Effect::TSEffect1> soliderEffect;
};
