#pragma once

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Game::Config {

/// The roots under which everything of the battle stands, and the cameras of the first scene.
class GameInstance {
public:
    /// Makes the three topmost roots, which survive scene loads.
    static void Init();
    static void InitFakeHandWar();

    // Each of these is made when it is first asked for, or was destroyed. One made before `Init` stays without parent.
    static Ref<SceneObject> TerrainPhanlanxBGRootTran();
    static Ref<SceneObject> SelfSpriteRootTran();
    static Ref<SceneObject> EnemySpriteRootTran();
    static Ref<SceneObject> EffectRootTran();
    // The same for the idle battle.
    static Ref<SceneObject> SelfFakeWarRootTran();
    static Ref<SceneObject> EnemyFakeWarRootTran();
    static Ref<SceneObject> FakeWarAreaRootTrans();
    static Ref<SceneObject> FakeWarCoinRootTrans();
    static Ref<SceneObject> FakeWarEffectRootTran();

    // A camera is empty until an active object answers to it. From then on it is remembered, also while switched off.
    /// Sees the battlefield.
    static Ref<Camera> MainCamera();
    static Ref<SceneObject> MainCameraTran();
    static Ref<Camera> UICamera();
    /// Sees the idle battle, for the picture on the home screen.
    static Ref<Camera> FakeWarCamera();
};

}  // namespace Game::Config
