#include "core/scenes/GameInstance.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"

namespace Game::Config {

namespace {

constexpr char kIdleBattleLayer[] = "RenderToTexture";

constinit Ref<SceneObject> spriteRoot;
constinit Ref<SceneObject> terrainRoot;
constinit Ref<SceneObject> fakeHandWarRoot;

/// A child of a topmost root, created at its first use.
struct LowerRoot {
    Ref<SceneObject> Get() {
        if (!object) {
            object = SceneObject::Create(name, parent);
            object->SetLayer(Layers::NumberOf(layer).value());
        }
        return object;
    }

    const char* name;
    const Ref<SceneObject>& parent;
    const char* layer = "Default";
    Ref<SceneObject> object{};
};

constinit LowerRoot boardTiles{"TerrainPhanlanxBGRootTran", terrainRoot};
constinit LowerRoot ownUnits{"SelfSpriteRoot", spriteRoot};
constinit LowerRoot enemyUnits{"EnemySpriteRoot", spriteRoot};
constinit LowerRoot effects{"EffectSpriteRoot", spriteRoot};
constinit LowerRoot idleOwnUnits{"SelfFakeWarRoot", fakeHandWarRoot, kIdleBattleLayer};
constinit LowerRoot idleEnemyUnits{"EnemyFakeWarRoot", fakeHandWarRoot, kIdleBattleLayer};
constinit LowerRoot idleArea{"FakeWarAreaRootTrans", fakeHandWarRoot, kIdleBattleLayer};
constinit LowerRoot idleCoins{"FakeWarCoinRootTrans", fakeHandWarRoot};
constinit LowerRoot idleEffects{"EffectSpriteRoot", fakeHandWarRoot};

constinit Ref<Camera> mainCamera;
constinit Ref<Camera> uiCamera;
constinit Ref<Camera> fakeWarCamera;

Ref<Camera> Remembered(Ref<Camera>& camera, Ref<SceneObject> (*find)(std::string_view), std::string_view key) {
    if (camera) return camera;
    if (const Ref<SceneObject> object = find(key)) camera = object->GetComponent<Camera>();
    return camera;
}

}  // namespace

void GameInstance::Init() {
    spriteRoot = Scenes::CreateLasting("SpriteRoot");
    terrainRoot = Scenes::CreateLasting("TerrainRoot");
    InitFakeHandWar();
}

void GameInstance::InitFakeHandWar() { fakeHandWarRoot = Scenes::CreateLasting("FakeHandWarRoot"); }

Ref<SceneObject> GameInstance::TerrainPhanlanxBGRootTran() { return boardTiles.Get(); }
Ref<SceneObject> GameInstance::SelfSpriteRootTran() { return ownUnits.Get(); }
Ref<SceneObject> GameInstance::EnemySpriteRootTran() { return enemyUnits.Get(); }
Ref<SceneObject> GameInstance::EffectRootTran() { return effects.Get(); }
Ref<SceneObject> GameInstance::SelfFakeWarRootTran() { return idleOwnUnits.Get(); }
Ref<SceneObject> GameInstance::EnemyFakeWarRootTran() { return idleEnemyUnits.Get(); }
Ref<SceneObject> GameInstance::FakeWarAreaRootTrans() { return idleArea.Get(); }
Ref<SceneObject> GameInstance::FakeWarCoinRootTrans() { return idleCoins.Get(); }
Ref<SceneObject> GameInstance::FakeWarEffectRootTran() { return idleEffects.Get(); }

Ref<Camera> GameInstance::MainCamera() { return Remembered(mainCamera, Scenes::FindWithTag, Camera::kMainTag); }

Ref<SceneObject> GameInstance::MainCameraTran() {
    const Ref<Camera> camera = MainCamera();
    return camera ? &camera->Owner() : nullptr;
}

Ref<Camera> GameInstance::UICamera() { return Remembered(uiCamera, Scenes::FindWithTag, Camera::kUiTag); }

Ref<Camera> GameInstance::FakeWarCamera() { return Remembered(fakeWarCamera, Scenes::Find, "Logo/Demo/FakeWarCamera"); }

}  // namespace Game::Config
