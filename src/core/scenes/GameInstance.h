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

    // The cameras. A function returns nothing until the object with the camera is active. It then caches the camera,
    // even after the object is deactivated.

    /// The camera that renders the battlefield.
    static Ref<Camera> MainCamera();
    static Ref<SceneObject> MainCameraTran();
    static Ref<Camera> UICamera();
    /// The camera that renders the idle battle.
    static Ref<Camera> FakeWarCamera();
};

}  // namespace Game::Config
