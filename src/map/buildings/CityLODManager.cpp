/*
 * Adds to the group logic what is special to cities: wall, decorations, camera limits and a table
 * of the cities in view. Before the cities are updated, the one nearest to the view's centre is
 * chosen from that table, and the others in it are reduced to their main building. The player's
 * city is kept out of the table and so is not reduced. Each city enters or leaves the table during
 * its own update, so the choice uses the state of the previous frame. Entering or leaving a city
 * switches the limits in `MapCameraMgr`, which all cities share.
 */
#include "map/buildings/CityLODManager.h"

#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "map/buildings/CityWall.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

struct CityTables {
    BuildingLODManager::Table<CityLODManager> all;
    BuildingLODManager::Table<CityLODManager> inViewport;
    CallbackList<bool> playerCityEnterLeaveViewport;
};

Immortal<CityTables> gCities;

}  // namespace

REGISTER_TYPE(CityLODManager);

CallbackList<bool>& CityLODManager::PlayerCityEnterLeaveViewport() { return gCities->playerCityEnterLeaveViewport; }
const BuildingLODManager::Table<CityLODManager>& CityLODManager::citiesInViewport() { return gCities->inViewport; }

void CityLODManager::UpdateAllCities(bool forceUpdate, const Rect& viewport) {
    // Runs first, because a change of mode sets `dirty_`, which the update below then handles in
    // the same frame.
    UpdateCityInViewportCall();
    ForEachRunning(gCities->all, [&](CityLODManager& city) { city.UpdateCity(forceUpdate, viewport); });
}

void CityLODManager::UpdateCityInViewportCall() {
    const Ref<CityLODManager> nearest = GetNearestCityToViewCenter(gCities->inViewport);
    ForEachRunning(gCities->inViewport,
                   [&](CityLODManager& city) { city.SetOnlyShowMainCity(&city != nearest.Get()); });
}

Ref<CityLODManager> CityLODManager::GetNearestCityToViewCenter(const Table<CityLODManager>& cities) {
    const auto nearest = std::ranges::min_element(
        cities, {}, [](const auto& entry) { return Distance(entry.second->position(), Map::Current().viewCenter()); });
    // An empty table gives null, and the caller then has no city to visit either.
    return nearest == cities.end() ? nullptr : nearest->second;
}

void CityLODManager::OnEnableImpl() {
    gCities->all.Add(Owner().InstanceId(), this);
    isReportedInViewport_ = false;
}

void CityLODManager::OnDisableImpl() {
    gCities->inViewport.Remove(Owner().InstanceId());
    gCities->all.Remove(Owner().InstanceId());
    // Lets the player's city report its next entry into the viewport after it is enabled again.
    isReportedInViewport_ = false;
}

void CityLODManager::SetCityGameObjects(Ref<SceneObject> wall, Ref<SceneObject> item, Ref<SceneObject> area,
                                        Ref<SceneObject> slot) {
    wall_ = wall ? wall->GetComponent<CityWall>() : nullptr;
    decorations_ = {item, area, slot};
    SetDecorationsActive(!onlyShowMainCity_ && GetState() == CityLODState::Expanded);
    // Needed because the visibility update of a reduced city goes through `cities_`, which lacks
    // the wall, and would leave it visible.
    if (onlyShowMainCity_) ShowWall(false);
    dirty_ = true;
    // The wall joins only `allObjects_`, so it takes part in overlap tests but gets no
    // `UpdateCity` calls.
    if (wall_) AddOnce(allObjects_, wall_);
    // The lists may have been built before the wall was known.
    CreateCollidableList();
}

void CityLODManager::SetDecorationsActive(bool active) {
    for (const Ref<SceneObject> root : decorations_) {
        if (root) root->SetActive(active);
    }
}

void CityLODManager::ShowWall(bool visible) {
    if (wall_) wall_->SetVisible(visible);
}

void CityLODManager::RemoveWall(ElementRef wall) {
    std::erase(allObjects_, wall);
    wall_ = nullptr;
}

void CityLODManager::SetAsPlayerCity(bool isPlayerCity) {
    if (isPlayerCity) {
        // Must come before the base class sets `isPlayerCity_`, because `UpdateCitiesInViewport`
        // ignores the player's city and the entry would stay in the table.
        UpdateCitiesInViewport(false);
        SetOnlyShowMainCity(false);
    }
    BuildingLODManager::SetAsPlayerCity(isPlayerCity);
}

void CityLODManager::SetOnlyShowMainCity(bool only) {
    // This is called every frame for cities in view. Without the early return, `dirty_` would
    // force a full update each time.
    if (!SetIfNew(onlyShowMainCity_, only)) return;
    dirty_ = true;
    const int section = GetCameraHeightSection();
    // The wall stays through the band and disappears at its top, while the decorations already
    // disappear above its bottom.
    ShowWall(!only && section != 2);
    SetDecorationsActive(!only && section == 0);
}

// Uses the limits of the first building added, not the band shared by all groups. With limits 10
// and 30, heights of 10, 20 and 30 give 0, 1 and 2. Without a usable first building the result is
// 0, as for a low camera.
int CityLODManager::GetCameraHeightSection() const {
    const auto* const first = !cities_.empty() && cities_[0] ? dynamic_cast<const KeepScale*>(&*cities_[0]) : nullptr;
    if (!first) return 0;
    const float height = MapCameraMgr::currentCameraHeight();
    return height >= first->upperHeight() ? 2 : height <= first->lowerHeight() ? 0 : 1;
}

CityLODState CityLODManager::GetState() {
    const float height = MapCameraMgr::currentCameraHeight();
    if (height <= cityCollapseCameraHeight_) return CityLODState::Expanded;
    return height >= cityOpenCameraHeight_ ? CityLODState::Iconic : CityLODState::Scaling;
}

void CityLODManager::OnDownScaleChange(float height, bool cameraRising) {
    // The event is also raised when the rising camera is exactly at the limit. Keep the decorations visible there.
    const bool isAbove = cameraRising && !Utils::LE(height, cityCollapseCameraHeight_);
    // A falling camera brings the decorations back, unless the city is reduced to its main
    // building.
    SetDecorationsActive(!isAbove && !onlyShowMainCity_);
    InvokeDownScaleEvent(cameraRising);
}

void CityLODManager::EnterCity() {
    MapCameraMgr::currentMinimumHeight = MapCameraMgr::cameraSetting().cameraMinHeight();
    // Stops a rise that `LeaveCity` may have started.
    MapCameraMgr::DisableChangeCameraHeight();
    MapCameraMgr::SetScrollHeightLimit(false);
}

void CityLODManager::LeaveCity() {
    // If the view has jumped into another city, keep the camera limits of that city.
    const auto isInside = [](const auto& entry) { return entry.second && entry.second->isInside(); };
    // This city does not count, because its own inside flag is cleared before `LeaveCity` is
    // called.
    if (std::ranges::any_of(gCities->all, isInside)) return;
    MapCameraMgr::SetScrollHeightLimit(true);
    const float outside = MapCameraMgr::cameraSetting().GetOutofCityCameraHeight();
    // With an outside height of 15, a camera at 12 is raised gradually, while for one at 20 the
    // new minimum can apply at once.
    if (MapCameraMgr::currentCameraHeight() < outside) {
        MapCameraMgr::EnableChangeCameraHeight(position(), cityRadius_, outside, xzDistanceAndHeightRatio_,
                                               cameraRisingSpeed_);
    } else {
        MapCameraMgr::currentMinimumHeight = outside;
        MapCameraMgr::DisableChangeCameraHeight();
    }
}

void CityLODManager::UpdateCitiesInViewport(bool inViewport) {
    if (isPlayerCity_) return;
    if (inViewport)
        gCities->inViewport.Add(Owner().InstanceId(), this);
    else
        gCities->inViewport.Remove(Owner().InstanceId());
}

void CityLODManager::UpdateCityEnterLeaveViewport(bool inViewport) {
    // For other cities the stored state is not touched, because the first condition already fails.
    if (isPlayerCity_ && SetIfNew(isReportedInViewport_, inViewport)) PlayerCityEnterLeaveViewport().Invoke(inViewport);
}

}  // namespace Qelt::Map
