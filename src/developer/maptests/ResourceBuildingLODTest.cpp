/*
 * Loads resource spots from templates, gives each a `ResourceBuildingLODManager`, and then places,
 * activates and initializes them. `CreateNew` does this with a fresh object at each call, while
 * `CreateOne` keeps its object in `testPrefab` and uses `showsNext_` to switch between showing and
 * hiding it.
 */
#include "developer/maptests/ResourceBuildingLODTest.h"

#include "developer/maptests/TestObject.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/file/MapModuleResourceMgr.h"

namespace Qelt::Map {
namespace {

Ref<SceneObject> LoadTestSpot(const std::string& path) {
    const Ref<SceneObject> spot = MapModuleResourceMgr::LoadGameObject(path);
    if (spot) spot->AddComponent<ResourceBuildingLODManager>();
    return spot;
}

void ShowTestSpot(Ref<SceneObject> spot, Vector3 position) {
    if (!spot) return;
    spot->SetPosition(position);
    spot->SetActive(true);
    ResourceBuildingLODManager::InitGameObjectLOD(*spot);
}

}  // namespace

REGISTER_TYPE(ResourceBuildingLODTest);

ResourceBuildingLODTest& ResourceBuildingLODTest::Test(Vector3 position, bool newOne) {
    auto& test = GetTestNamed<ResourceBuildingLODTest>("Resource Building Test");
    if (newOne)
        test.CreateNew(position);
    else
        test.CreateOne(position);
    return test;
}

void ResourceBuildingLODTest::CreateNew(Vector3 position) {
    ShowTestSpot(LoadTestSpot("Assets/Vt6/Res/Proxy/Prefab/15110211.prefab"), position);
}

void ResourceBuildingLODTest::CreateOne(Vector3 position) {
    // `std::exchange` returns the old flag and stores its opposite, so calls 1, 3 and 5 show the
    // spot and calls 2 and 4 hide it. The flag changes even if loading fails.
    if (std::exchange(showsNext_, !showsNext_)) {
        if (!testPrefab) testPrefab = LoadTestSpot("Assets/Vt6/Res/Proxy/Prefab/15111020.prefab");
        ShowTestSpot(testPrefab, position);
    } else if (testPrefab) {
        testPrefab->SetActive(false);
        ResourceBuildingLODManager::UninitGameObjectLOD(*testPrefab);
    }
}

}  // namespace Qelt::Map
