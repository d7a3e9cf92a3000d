/*
 * Assembles a test city below a new root object: first the wall, then seven buildings placed at
 * the wall's markers, then a `CityLODManager` and the main building. The building controls are
 * then initialized with the manager, which also receives the wall and the main building's start
 * and end positions. The wall has to come first, because the buildings' places and the start
 * position are read from its markers. Without a wall, the root is destroyed and the result is
 * null.
 */
#include "developer/maptests/CityLODTest.h"

#include "base/Format.h"
#include "base/Log.h"
#include "developer/maptests/TestObject.h"
#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityLODManager.h"
#include "map/buildings/CityWall.h"
#include "map/file/MapModuleResourceMgr.h"

namespace Qelt::Map {
namespace {

// A failed load gives null and adds nothing to `root`.
Ref<SceneObject> LoadIntoCity(const std::string& path, SceneObject& root) {
    const Ref<SceneObject> part = MapModuleResourceMgr::LoadGameObject(path);
    if (part) part->SetParent(root);
    return part;
}

Ref<SceneObject> LoadCityBuilding(int kind, SceneObject& root) {
    return LoadIntoCity(Format("Assets/Res/map/world_map/building/building_{0}/building_{0}_rescale.prefab", kind),
                        root);
}

// A missing marker is logged and replaced by the wall's own position, so that the rest of the city
// is still built.
Vector3 GetMarkerPosition(const SceneObject& wall, const std::string& marker) {
    if (const Ref<SceneObject> found = wall.Find(marker)) return found->Position();
    Log::Error(Format("The test city's wall has no \"{0}\"", marker));
    return wall.Position();
}

}  // namespace

REGISTER_TYPE(CityLODTest);

Ref<SceneObject> CityLODTest::Test(Vector3 position) {
    return GetTestNamed<CityLODTest>("CityLOD Test").Create(position);
}

Ref<SceneObject> CityLODTest::Create(Vector3 cityPosition) {
    const Ref<SceneObject> root = SceneObject::Create("City Root");
    // Because the root stands at `cityPosition`, `PointToLocal(cityPosition)` below gives the
    // city's local origin.
    root->SetPosition(cityPosition);
    const Ref<SceneObject> wall = CreateWall(*root);
    if (!wall) {
        Destroy(root);
        return nullptr;
    }
    CreateBuildings(*root, *wall);
    const auto manager = root->AddComponent<CityLODManager>();
    // Loaded before the loop below, so that the search from the root also reaches the controls of
    // the main building.
    const Ref<SceneObject> mainBuilding = CreateMainBuilding(*root);

    // Add the buildings to the manager, because they do not add themselves.
    for (const auto control : root->GetComponentsBelow<BuildingLODControl>(Among::Active))
        control->Init(manager, /*objectGridCount=*/0, /*gridSize=*/1);
    if (const auto cityWall = wall->GetComponent<CityWall>()) cityWall->Init(nullptr);

    manager->SetCityGameObjects(wall, wall->Find("Decoration"), /*area=*/nullptr, /*slot=*/nullptr);
    // The main building's start position is in world coordinates. Its end position is relative to the city.
    manager->SetCityInfo(mainBuilding, GetMainBuildingPosition(*wall), root->PointToLocal(cityPosition),
                         /*cityRadius=*/3, /*cameraRiseRadius=*/7);
    manager->SetAsPlayerCity(true);
    manager->SetDownScaleEvent(Bind(this, &CityLODTest::OnDownScaleEventHandler));
    return root;
}

void CityLODTest::OnDownScaleEventHandler(bool /*cameraRising*/) { Log::Info("OnDownScaleEventHandler"); }

Ref<SceneObject> CityLODTest::CreateWall(SceneObject& root) {
    return LoadIntoCity("Assets/Vt6/Res/Map/Building/WallCity/Wall_test.prefab", root);
}

void CityLODTest::CreateBuildings(SceneObject& root, const SceneObject& wall) {
    // Kinds may repeat, because the index and not the kind selects the marker: index 4 loads kind
    // 16 a second time and places it at "Helper/building4".
    constexpr int kKinds[] = {16, 17, 18, 19, 16, 17, 18};
    for (int index = 0; index < std::ssize(kKinds); ++index) {
        if (const Ref<SceneObject> building = LoadCityBuilding(kKinds[index], root))
            building->SetPosition(GetMarkerPosition(wall, Format("Helper/building{0}", index)));
    }
}

Vector3 CityLODTest::GetMainBuildingPosition(const SceneObject& wall) {
    return GetMarkerPosition(wall, "Helper/startPos");
}

Ref<SceneObject> CityLODTest::CreateMainBuilding(SceneObject& root) { return LoadCityBuilding(10, root); }

}  // namespace Qelt::Map
