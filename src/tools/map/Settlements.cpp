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

constexpr int kSetUpsInAFrame = 4;
// How far from the view a site is set up, and how far it must be to be put away.
constexpr float kComingMargin = 8;
constexpr float kLeavingMargin = 16;
/// From higher up a spot is a speck.
constexpr float kSpotsEndAt = 260;

}  // namespace

Settlements::Settlements(const WorldPlaces& places)
    : cityRadius_(places.cityRadius), pool_(&MapModuleResourceMgr::LoadGameObject) {
    for (const auto& city : places.cities) sites_.push_back({city, sites_.empty() ? Kind::PlayerCity : Kind::City, {}});
    for (const auto& spot : places.spots) sites_.push_back({spot, Kind::Spot, {}});
}

Settlements::~Settlements() { std::ranges::for_each(sites_, PutAway); }

void Settlements::Update(bool showsCities) {
    const Rect view = Map::Current().GetViewportRect();
    const bool showsSpots = Map::Current().GetCameraHeight() < kSpotsEndAt;
    int setUps = 0;
    for (Site& site : sites_) {
        const bool isWanted = (site.kind == Kind::Spot ? showsSpots : showsCities) &&
                              Utils::IsRectCircleIntersected(view.Center(), view.Size(), site.place.position.XZ(),
                                                             site.object ? kLeavingMargin : kComingMargin);
        if (!isWanted)
            PutAway(site);
        else if (!site.object && setUps++ < kSetUpsInAFrame)
            SetUp(site);
    }
    CatchUpWithBand();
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
    // It may be seen before its manager's next turn.
    site.object->GetComponent<BuildingLODManager>()->DoUpdateCity();
}

void Settlements::SetUpCity(SceneObject& city, bool isPlayers) const {
    // From close by the palace stands back a little, to leave a square before it.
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

    // Another's city begins folded, and unfolds when it is the nearest. The switch there and back undoes whatever the
    // object's last use has left.
    manager->SetOnlyShowMainCity(isPlayers);
    manager->SetOnlyShowMainCity(!isPlayers);
}

void Settlements::PutAway(Site& site) {
    if (!site.object) return;
    if (site.kind == Kind::Spot) {
        ResourceBuildingLODManager::UninitGameObjectLOD(*site.object);
    } else {
        site.object->GetComponent<CityLODManager>()->Cleanup();
        site.object->GetComponentBelow<CityWall>(Among::All)->Uninit();
    }
    site.object.Release();
}

// A manager follows the camera only within the band and in view. One that waits beside the view while the camera leaves
// the band would come into it as it was.
void Settlements::CatchUpWithBand() {
    if (!SetIfNew(state_, CityLODManager::GetState())) return;
    for (const Site& site : sites_) {
        if (site.object) site.object->GetComponent<BuildingLODManager>()->DoUpdateCity();
    }
}

}  // namespace Qelt::Map
