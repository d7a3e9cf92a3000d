#pragma once

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Game::Config {

/// The game's cameras, and the parent objects of the soldiers, the effects and the board's tiles.
class GameInstance {
public:
    /// Creates the three root objects, which survive scene loads.
    static void Init();
    static void InitFakeHandWar();

    // Each of these functions returns an object below one of the roots, and creates the object if it does not exist. An
    // object that is created before `Init` has no parent.

    static Ref<SceneObject> TerrainPhanlanxBGRootTran();
    static Ref<SceneObject> SelfSpriteRootTran();
    static Ref<SceneObject> EnemySpriteRootTran();
    static Ref<SceneObject> EffectRootTran();

    // The parent objects of the idle battle, which is shown on the home screen:

    static Ref<SceneObject> SelfFakeWarRootTran();
    static Ref<SceneObject> EnemyFakeWarRootTran();
    static Ref<SceneObject> FakeWarAreaRootTrans();
    static Ref<SceneObject> FakeWarCoinRootTrans();
    static Ref<SceneObject> FakeWarEffectRootTran();

    // The cameras. A function returns null until it finds its camera on an active object. Later calls return the same
    // camera, even if the object has become inactive.

    /// The camera that renders the battlefield.
    static Ref<Camera> MainCamera();
    static Ref<SceneObject> MainCameraTran();
    static Ref<Camera> UICamera();
    static Ref<Camera> FakeWarCamera();
};

}  // namespace Game::Config
