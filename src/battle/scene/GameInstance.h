#pragma once

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Game::Config {

/// The cameras of the first scene. Each is empty until an active object answers to it, and is remembered from then
/// on, also while that object is switched off.
class GameInstance {
public:
    /// Sees the battlefield.
    static Ref<Camera> MainCamera();
    static Ref<SceneObject> MainCameraTran();
    static Ref<Camera> UICamera();
    /// Sees the idle battle, for the picture on the home screen.
    static Ref<Camera> FakeWarCamera();
};

}  // namespace Game::Config
