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

/// The components of a unit's model.
struct SoldierModel {
    /// Fails if the model lacks a required component or the frames of a required animation. The error text begins with
    /// the verb (`has no agent`), so that the caller can put the model's path before the text.
    static Result<SoldierModel> Of(const SceneObject& model);

    Ref<NavigationAgent> agent;
    Ref<AutoAnimator> animator;
    Ref<SpriteRenderer> body;
    Ref<SpriteRenderer> shadow;
    Ref<Game::Effect::TSEffect1> dieEffect;
    /// The effect for teleporting. Null for soldiers that do not teleport.
    Ref<Game::Effect::TSEffect1> soliderEffect;
};
