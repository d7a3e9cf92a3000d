#include "tools/map/Settlements.h"

#include "base/SetIfNew.h"
#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityWall.h"
#include "map/buildings/LODFade.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Intersections.h"

namespace Qelt::Map {
namespace {

constexpr int kMaxSetUpsPerFrame = 4;
/// Cities and resource spots are created within this distance of the viewport.
constexpr float kCreationMargin = 8;
/// Cities and resource spots are removed beyond this distance from the viewport.
constexpr float kRemovalMargin = 16;
/// Resource spots are hidden above this camera height, because they would be too small to see.
constexpr float kMaxSpotHeight = 260;

}  // namespace

Settlements::Settlements(const WorldPlaces& places)
    : cityRadius_(places.cityRadius), pool_(&MapModuleResourceMgr::LoadGameObject) {
    for (const auto& city : places.cities) sites_.push_back({city, sites_.empty() ? Kind::PlayerCity : Kind::City, {}});
    for (const auto& spot : places.spots) sites_.push_back({spot, Kind::Spot, {}});
}

Settlements::~Settlements() { std::ranges::for_each(sites_, Remove); }

void Settlements::Update(bool showsCities) {
    const Rect view = Map::Current().GetViewportRect();
    const bool showsSpots = Map::Current().GetCameraHeight() < kMaxSpotHeight;
    int setUps = 0;
    for (Site& site : sites_) {
        const bool isWanted = (site.kind == Kind::Spot ? showsSpots : showsCities) &&
                              Utils::IsRectCircleIntersected(view.Center(), view.Size(), site.place.position.XZ(),
                                                             site.object ? kRemovalMargin : kCreationMargin);
        if (!isWanted)
            Remove(site);
        else if (!site.object && setUps++ < kMaxSetUpsPerFrame)
            SetUp(site);
    }
    UpdateOnBandChange();
}

void Settlements::SetUp(Site& site) {
    site.object = pool_.Require(site.place.prefab, {site.place.position, {}});
    if (!site.object) return;
    site.object->SetParent(Map::Current().root());
    if (site.kind == Kind::Spot) {
        ResourceBuildingLODManager::InitGameObjectLOD(*site.object);
        site.object->GetComponentBelow<LODFade>(Among::Active)->UpdateAlpha();
    } else {
        SetUpCity(*site.object, site.kind == Kind::PlayerCity);
    }
    // Update the buildings now, because the city or spot may be visible before its next regular update.
    site.object->GetComponent<BuildingLODManager>()->DoUpdateCity();
}

void Settlements::SetUpCity(SceneObject& city, bool isPlayers) const {
    // While the camera is low, the palace is further back, with an open place in front of it.
    constexpr Vector3 kPalaceStart{0, 0, 0.05f};
    constexpr Vector3 kPalaceEnd{0, 0, -0.1f};
    const auto manager = city.GetComponent<CityLODManager>();
    const Ref<SceneObject> wall = city.Find("Wall");
    for (const auto control : city.GetComponentsBelow<BuildingLODControl>(Among::Active))
        control->Init(manager, /*objectGridCount=*/0, /*gridSize=*/1);
    wall->GetComponent<CityWall>()->Init(nullptr);
    manager->SetAsPlayerCity(isPlayers);
    manager->SetCityGameObjects(wall, city.Find("Trees"), city.Find("Streets"), nullptr);
    manager->SetCityInfo(city.Find("Palace"), city.Position() + kPalaceStart, kPalaceEnd, cityRadius_, cityRadius_);

    // At first, the cities of other players show only their main building. Set the opposite value first, because a call
    // with an unchanged value would not update the city.
    manager->SetOnlyShowMainCity(isPlayers);
    manager->SetOnlyShowMainCity(!isPlayers);
}

void Settlements::Remove(Site& site) {
    if (!site.object) return;
    if (site.kind == Kind::Spot) {
        ResourceBuildingLODManager::UninitGameObjectLOD(*site.object);
    } else {
        site.object->GetComponent<CityLODManager>()->Cleanup();
        site.object->GetComponentBelow<CityWall>(Among::All)->Uninit();
    }
    site.object.Release();
}

// Buildings grow while the camera rises through a band of heights. Above and below this band, they are not updated
// regularly. So update all buildings when the camera enters or leaves the band.
void Settlements::UpdateOnBandChange() {
    if (!SetIfNew(state_, CityLODManager::GetState())) return;
    for (const Site& site : sites_) {
        if (site.object) site.object->GetComponent<BuildingLODManager>()->DoUpdateCity();
    }
}

}  // namespace Qelt::Map
