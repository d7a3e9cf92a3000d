/*
 * Hands out scene objects and cameras that are shared through global variables. `Init` creates the
 * three roots and should run first, because a `ChildRoot` takes its parent at the moment its
 * object is created. Each `ChildRoot` then returns the same object as long as its reference is
 * set. Cameras are not created but searched for, again on each call until one is found.
 */
#include "core/scenes/GameInstance.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"

namespace Game::Config {

namespace {

constexpr char kIdleBattleLayer[] = "RenderToTexture";

// These globals are initialized at compile time, so they are null, and not uninitialized, for code
// that runs before `Init`.
constinit Ref<SceneObject> gSpriteRoot;
constinit Ref<SceneObject> gTerrainRoot;
constinit Ref<SceneObject> gFakeHandWarRoot;

/// Creates an object on first use, below one of the three roots that `Init` creates.
struct ChildRoot {
    // Creates the object below the root that `parent` refers to at this moment. `layer` must name
    // an existing layer.
    Ref<SceneObject> Get() {
        if (!object) {
            object = SceneObject::Create(name, parent);
            object->SetLayer(Layers::NumberOf(layer).value());
        }
        return object;
    }

    const char* name;
    // A reference to the global variable and not a copy. The entries below are set up while the
    // roots are still null, and a copy would stay null after `Init`.
    const Ref<SceneObject>& parent;
    const char* layer = "Default";
    Ref<SceneObject> object{};
};

constinit ChildRoot gBoardTiles{"TerrainPhanlanxBGRootTran", gTerrainRoot};
constinit ChildRoot gOwnUnits{"SelfSpriteRoot", gSpriteRoot};
constinit ChildRoot gEnemyUnits{"EnemySpriteRoot", gSpriteRoot};
constinit ChildRoot gEffects{"EffectSpriteRoot", gSpriteRoot};
constinit ChildRoot gIdleOwnUnits{"SelfFakeWarRoot", gFakeHandWarRoot, kIdleBattleLayer};
constinit ChildRoot gIdleEnemyUnits{"EnemyFakeWarRoot", gFakeHandWarRoot, kIdleBattleLayer};
constinit ChildRoot gIdleArea{"FakeWarAreaRootTrans", gFakeHandWarRoot, kIdleBattleLayer};
constinit ChildRoot gIdleCoins{"FakeWarCoinRootTrans", gFakeHandWarRoot};
// Has the same name as `gEffects` but another parent, so the name alone does not tell the two
// objects apart.
constinit ChildRoot gIdleEffects{"EffectSpriteRoot", gFakeHandWarRoot};

constinit Ref<Camera> gMainCamera;
constinit Ref<Camera> gUiCamera;
constinit Ref<Camera> gFakeWarCamera;

// `find` searches by tag or by name, and `key` is the matching text. If no object is found,
// `camera` stays null and the next call searches again.
Ref<Camera> Cached(Ref<Camera>& camera, Ref<SceneObject> (*find)(std::string_view), std::string_view key) {
    if (camera) return camera;
    if (const Ref<SceneObject> object = find(key)) camera = object->GetComponent<Camera>();
    return camera;
}

}  // namespace

void GameInstance::Init() {
    gSpriteRoot = Scenes::CreateLasting("SpriteRoot");
    gTerrainRoot = Scenes::CreateLasting("TerrainRoot");
    InitFakeHandWar();
}

// A second call sets a new root, but objects that were already created are not moved below it.
void GameInstance::InitFakeHandWar() { gFakeHandWarRoot = Scenes::CreateLasting("FakeHandWarRoot"); }

Ref<SceneObject> GameInstance::TerrainPhanlanxBGRootTran() { return gBoardTiles.Get(); }
Ref<SceneObject> GameInstance::SelfSpriteRootTran() { return gOwnUnits.Get(); }
Ref<SceneObject> GameInstance::EnemySpriteRootTran() { return gEnemyUnits.Get(); }
Ref<SceneObject> GameInstance::EffectRootTran() { return gEffects.Get(); }
Ref<SceneObject> GameInstance::SelfFakeWarRootTran() { return gIdleOwnUnits.Get(); }
Ref<SceneObject> GameInstance::EnemyFakeWarRootTran() { return gIdleEnemyUnits.Get(); }
Ref<SceneObject> GameInstance::FakeWarAreaRootTrans() { return gIdleArea.Get(); }
Ref<SceneObject> GameInstance::FakeWarCoinRootTrans() { return gIdleCoins.Get(); }
Ref<SceneObject> GameInstance::FakeWarEffectRootTran() { return gIdleEffects.Get(); }

Ref<Camera> GameInstance::MainCamera() { return Cached(gMainCamera, Scenes::FindWithTag, Camera::kMainTag); }

Ref<SceneObject> GameInstance::MainCameraTran() {
    const Ref<Camera> camera = MainCamera();
    // The owner is only asked for if a camera was found, so callers must expect null.
    return camera ? &camera->Owner() : nullptr;
}

Ref<Camera> GameInstance::UICamera() { return Cached(gUiCamera, Scenes::FindWithTag, Camera::kUiTag); }

// Found by name and not by tag, so the text must match the objects in the scene.
Ref<Camera> GameInstance::FakeWarCamera() { return Cached(gFakeWarCamera, Scenes::Find, "Logo/Demo/FakeWarCamera"); }

}  // namespace Game::Config
