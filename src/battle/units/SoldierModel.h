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

/// The components that a unit needs from its model.
struct SoldierModel {
    /// Fails if the model lacks a required component, or lacks pictures for an animation state and direction. The error
    /// text begins with the verb (`has no agent`), so that the caller can put the model's path before the text.
    static Result<SoldierModel> Of(const SceneObject& model);

    Ref<NavigationAgent> agent;
    Ref<AutoAnimator> animator;
    Ref<SpriteRenderer> body;
    Ref<SpriteRenderer> shadow;
    Ref<Game::Effect::TSEffect1> dieEffect;
    /// May be empty: only some soldiers have one.
    Ref<Game::Effect::TSEffect1> soliderEffect;
};
