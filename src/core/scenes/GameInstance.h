#pragma once

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Game::Config {

/// The root objects of everything in the battle, and the cameras of the first scene.
class GameInstance {
public:
    /// Creates the three topmost roots, which survive scene loads.
    static void Init();
    static void InitFakeHandWar();

    // Each of these functions returns a root object and creates it if it does not exist. A root that is created before
    // `Init` has no parent.
    static Ref<SceneObject> TerrainPhanlanxBGRootTran();
    static Ref<SceneObject> SelfSpriteRootTran();
    static Ref<SceneObject> EnemySpriteRootTran();
    static Ref<SceneObject> EffectRootTran();
    // The roots of the idle battle, which is shown on the home screen:
    static Ref<SceneObject> SelfFakeWarRootTran();
    static Ref<SceneObject> EnemyFakeWarRootTran();
    static Ref<SceneObject> FakeWarAreaRootTrans();
    static Ref<SceneObject> FakeWarCoinRootTrans();
    static Ref<SceneObject> FakeWarEffectRootTran();

    // These functions return nothing until the object with the camera is active. They then cache the camera, even after
    // it is deactivated.
    /// Renders the battlefield.
    static Ref<Camera> MainCamera();
    static Ref<SceneObject> MainCameraTran();
    static Ref<Camera> UICamera();
    /// Renders the idle battle, which is shown on the home screen.
    static Ref<Camera> FakeWarCamera();
};

}  // namespace Game::Config
