/*
 * Builds small cities and resource spots out of sprites and lets the tests see which of their
 * buildings are drawn from a given camera height. City() and Spot() each add a main building in
 * front of the houses they are given and attach the level-of-detail components. Look() then moves
 * the camera and updates the managers, and Seen() reads the result from the renderers. The
 * constructor loads the world and sets a first camera position, so both are there before a test
 * builds anything.
 */
#include "tests/map/buildings/BuildingsTest.h"

#include "engine/graphics/SpriteRenderer.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/camera/MapCameraMgr.h"

namespace Qelt::Map {
namespace {

Ref<SceneObject> DrawnChild(const std::string& name, Ref<SceneObject> parent, float x = 0) {
    const Ref<SceneObject> child = SceneObject::Create(name, parent);
    child->SetLocalPosition({x, 0, 0});
    child->AddComponent<SpriteRenderer>();
    return child;
}

template <class Control>
Ref<Control> AddBuilding(Ref<SceneObject> group, const auto& house) {
    const Ref<Control> control = DrawnChild(house.name, group, house.x)->template AddComponent<Control>();
    control->config = MapCameraMgr::buildingScaleConfig();
    control->colliderRadius = house.radius;
    control->hidePriority = house.priority;
    return control;
}

}  // namespace

BuildingsTest::BuildingsTest() {
    LoadWorld();
    Look(15);
}

Ref<CityLODManager> BuildingsTest::City(Vector3 place, std::vector<House> houses, float wallAt) {
    const Ref<SceneObject> city = SceneObject::Create("City");
    city->SetPosition(place);
    const auto manager = city->AddComponent<CityLODManager>();
    houses.insert(houses.begin(), {"palace", 0, 0.1f, 0});
    for (const House& house : houses) AddBuilding<BuildingLODControl>(city, house)->Init(manager, 0, 1);

    const Ref<SceneObject> wall = DrawnChild("wall", city, wallAt);
    wall->SetTag("wall_collider");
    wall->AddComponent<BoxCollider>();
    wall->AddComponent<CityWall>()->hidePriority = 1;
    wall->GetComponent<CityWall>()->Init(nullptr);
    manager->SetCityGameObjects(wall, DrawnChild("trees", city), nullptr, nullptr);
    // Comes after the houses, because it looks up the palace among the children.
    manager->SetCityInfo(city->Find("palace"), place, {}, /*cityRadius=*/2, /*cameraRiseRadius=*/7);
    return manager;
}

Ref<SceneObject> BuildingsTest::Spot(std::vector<House> houses) {
    const Ref<SceneObject> spot = SceneObject::Create("Spot");
    spot->SetPosition(kMiddle);
    spot->AddComponent<ResourceBuildingLODManager>();
    houses.insert(houses.begin(), {"mainBuilding", 0.5f, 0.1f, 0});
    for (const House& house : houses) AddBuilding<ResourceBuildingLODControl>(spot, house);
    return spot;
}

void BuildingsTest::Look(float height, Vector3 at) {
    MoveCamera(at.x, at.z, height);
    // The updates are not forced, so they take the same path as in ordinary frames.
    for (int frame = 0; frame < 4; ++frame) BuildingLODManagerController::Update(/*forceUpdate=*/false);
}

// Joins the names in the order of the children, separated by blanks; a city without further houses
// reads "palace wall trees" when all is drawn. Needs a renderer on each child, which DrawnChild
// provides.
std::string BuildingsTest::Seen(const SceneObject& group) {
    std::string names;
    for (const Ref<SceneObject> child : group.Children()) {
        if (child->GetComponent<Renderer>()->IsRunning()) names += (names.empty() ? "" : " ") + child->Name();
    }
    return names;
}

}  // namespace Qelt::Map
