/*
 * Decides in each frame whether the buildings of a group need new sizes and a new visibility
 * check. Elements register through `AddCity`, then `SetCityInfo` sets the main building, without
 * which `UpdateCity` does nothing. A set `dirty_` flag leads straight to `DoUpdateCity`; otherwise
 * the camera's height, the viewport and the zoom of the last check decide. `DoUpdateCity` first
 * updates the elements and then their visibility, because the overlap test needs the new sizes.
 * `Cleanup` and `WhenDisabled` forget the last zoom, so that a restarted group is not skipped as
 * unchanged.
 */
#include "map/buildings/BuildingLODManager.h"

#include "base/FieldCodecs.h"
#include "base/SetIfNew.h"
#include "engine/gizmos/GizmoPen.h"
#include "map/buildings/BuildingGizmos.h"
#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityLODManager.h"
#include "map/buildings/LODFade.h"
#include "map/buildings/ResourceBuildingLODManager.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Intersections.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/CameraRig.h"

namespace Qelt::Map {
namespace {

// Tests the components one by one with `dynamic_cast` and returns the first that implements
// `IBuilding`. Returns null for a null object.
IBuilding* BuildingOn(Ref<SceneObject> object) {
    for (int index = 0; object && index < object->ComponentCount(); ++index) {
        if (auto* building = dynamic_cast<IBuilding*>(&object->ComponentAt(index))) return building;
    }
    return nullptr;
}

}  // namespace

void BuildingLODManagerController::Update(bool forceUpdate) {
    if (!Map::currentMap()) return;
    // Read once, so that cities and resource spots are tested against the same rectangle.
    const Rect viewport = Map::Current().GetViewportRect();
    CityLODManager::UpdateAllCities(forceUpdate, viewport);
    ResourceBuildingLODManager::UpdateAllCities(forceUpdate, viewport);
}

void BuildingLODManager::Describe(Fields& fields) {
    fields.Field("mRealCityRadius", &BuildingLODManager::realCityRadius_);
    fields.Field("mXZDistanceAndHeightRatio", &BuildingLODManager::xzDistanceAndHeightRatio_);
    fields.Field("mCameraRisingSpeed", &BuildingLODManager::cameraRisingSpeed_);
}

void BuildingLODManager::SetCityInfo(Ref<SceneObject> mainBuilding, Vector3 mainBuildingStartPos,
                                     Vector3 mainBuildingEndPos, float cityRadius, float cameraRiseRadius) {
    IBuilding* const building = BuildingOn(mainBuilding);
    if (!building) return;
    cityRadius_ = cityRadius;
    cityCameraRiseRadius_ = cameraRiseRadius;
    Owner().GetOrAddComponent<BuildingGizmos>();
    mainBuilding_ = mainBuilding;
    mainBuilding->SetPosition(mainBuildingStartPos);

    const Vector2 band = building->GetCameraHeightRange();
    cityCollapseCameraHeight_ = band.x;
    cityOpenCameraHeight_ = band.y;
    // The move starts at the bottom of the band, but ends at the height at which the city is in
    // the centre, which need not be the top of the band.
    building->SetMoveInfo(mainBuildingStartPos, mainBuildingEndPos,
                          {band.x, building->GetMaxCameraHeightWhenCityIsInCenter()}, Owner());
    building->AddPassLowerHeightLimitEvent(Bind(this, &BuildingLODManager::OnDownScaleChange));
    building->AddPassUpperHeightLimitEvent(Bind(this, &BuildingLODManager::OnUpScaleChange));
    building->SetVisible(true);
    // Must follow `SetMoveInfo`, which makes this the main building: the lists pair a main
    // building with all other elements, whatever their distance. Elements have to be registered by
    // now to be included.
    CreateCollidableList();
    // `Cleanup` may have reset this flag.
    dirty_ = true;
}

void BuildingLODManager::SetCityStartPosition(Vector3 start) {
    if (!mainBuilding_) return;
    // A main building of another type keeps the start position given to `SetCityInfo`.
    if (const auto control = mainBuilding_->GetComponent<BuildingLODControl>()) control->SetCityStartPosition(start);
}

void BuildingLODManager::Cleanup() {
    // Done before the test below, so that a group without a main building is also taken out of the
    // viewport table.
    UpdateCitiesInViewport(false);
    if (!mainBuilding_) return;
    // `Uninit` calls back into `RemoveCity`, so `cities_` and `allObjects_` shrink during this
    // loop. The loop runs over the components instead.
    for (const auto control : Owner().GetComponentsBelow<BuildingLODControl>(Among::All)) control->Uninit();
    if (IBuilding* const building = BuildingOn(std::exchange(mainBuilding_, nullptr))) {
        // Binds the same object and method as `SetCityInfo`, because the handler to remove is
        // identified by its value.
        building->RemovePassLowerHeightLimitEvent(Bind(this, &BuildingLODManager::OnDownScaleChange));
        building->RemovePassUpperHeightLimitEvent(Bind(this, &BuildingLODManager::OnUpScaleChange));
    }
    LeaveIfInside();
    dirty_ = false;
    lastCheckZoom_.reset();
    cities_.clear();
    allObjects_.clear();
}

void BuildingLODManager::WhenDisabled() {
    OnDisableImpl();
    LeaveIfInside();
    lastCheckZoom_.reset();
    // If the group is enabled again inside the viewport, this makes `UpdateCity` see it as
    // entering, which schedules a full update.
    isInViewport_ = false;
    fov_ = 0;
}

void BuildingLODManager::WhenDestroyed() {
    downScaleEvent_.Clear();
    upScaleEvent_.Clear();
    OnDestroyImpl();
}

void BuildingLODManager::AddCity(ElementRef element) {
    AddOnce(cities_, element);
    AddOnce(allObjects_, element);
    // The element must not be empty, because dereferencing an empty `ElementRef` throws.
    OnAddCity(*element);
}

void BuildingLODManager::RemoveCity(ElementRef element) {
    std::erase(cities_, element);
    std::erase(allObjects_, element);
}

void BuildingLODManager::AddFadeObject(Ref<LODFade> fade) { AddOnce(fades_, fade); }
void BuildingLODManager::RemoveFadeObject(Ref<LODFade> fade) { std::erase(fades_, fade); }

void BuildingLODManager::SetDownScaleEvent(Callback<bool> callback) {
    // Removing the callback first keeps it from being registered twice. Other callbacks stay
    // registered.
    downScaleEvent_.Remove(callback);
    downScaleEvent_.Add(std::move(callback));
}

void BuildingLODManager::SetUpScaleEvent(Callback<bool> callback) {
    upScaleEvent_.Remove(callback);
    upScaleEvent_.Add(std::move(callback));
}

void BuildingLODManager::UpdateCity(bool forceUpdate, const Rect& viewport) {
    if (!mainBuilding_) return;
    // A full update takes the place of all the checks below for this frame. The flag is cleared
    // first, so that a request made during the update is kept for the next frame.
    if (std::exchange(dirty_, false)) return DoUpdateCity();
    const bool inViewport = IsInViewport(realCityRadius_, viewport);
    // If the group enters the viewport, update all elements in the next frame, because the camera's height may have
    // changed while the group was outside the viewport.
    dirty_ = SetIfNew(isInViewport_, inViewport) && inViewport;
    UpdateCityEnterLeaveViewport(inViewport);
    // A listener may have disabled or cleaned up the group.
    if (!mainBuilding_ || !IsRunning()) return;

    const float height = MapCameraMgr::currentCameraHeight();
    const float lastHeight = MapCameraMgr::lastCameraHeight();
    // With a band from 10 to 30, a camera at 50 gets the field of view for 30, and a camera at 5
    // that for 10.
    fov_ = Map::GetCameraFOVAtHeight(Maths::Clamp(height, cityCollapseCameraHeight_, cityOpenCameraHeight_));

    // Both heights count, so that the frame in which the camera leaves the band is still handled.
    // With a band from 10 to 30, a move from 28 to 35 passes because of the 28, and the buildings
    // get their state for above the band. A move from 12 to 8 is not yet below the band because of
    // the 12, so all buildings are shown once more. `forceUpdate` skips just this height test, not
    // those in `UpdateUpToBandTop`.
    if (forceUpdate || Utils::LE(std::min(height, lastHeight), cityOpenCameraHeight_))
        UpdateUpToBandTop(viewport, Utils::LT(std::max(height, lastHeight), cityCollapseCameraHeight_));
    if (Utils::Approximately(height, lastHeight)) return;
    for (const Ref<LODFade> fade : fades_) {
        if (fade) fade->UpdateAlpha();
    }
}

void BuildingLODManager::UpdateUpToBandTop(const Rect& viewport, bool isBelowBand) {
    const bool inViewport = IsInViewport(cityRadius_, viewport);
    UpdateCitiesInViewport(inViewport);
    UpdateCityState();
    // The viewport table and the inside state are already up to date here, because they must
    // follow the view even when no building changes its size.
    if (isBelowBand || !(isPlayerCity_ || inViewport)) return;
    // An unchanged zoom means unchanged sizes, so moving the view sideways costs no update. An
    // empty `lastCheckZoom_` forces one.
    if (!lastCheckZoom_ || !Utils::Approximately(Map::Current().GetZoom(), *lastCheckZoom_)) DoUpdateCity();
}

void BuildingLODManager::DoUpdateCity() {
    lastCheckZoom_ = Map::Current().GetZoom();
    // Runs from the last added element to the first, on a copy that stays valid if an update
    // changes `cities_`.
    const ElementList lastFirst(cities_.rbegin(), cities_.rend());
    for (const ElementRef& element : lastFirst) {
        if (element) element->UpdateCity();
    }
    UpdateCityVisibility();
}

void BuildingLODManager::UpdateCityVisibility() {
    if (onlyShowMainCity_)
        ShowOnlyMainBuilding(cities_);
    else
        CheckCityCollision();
}

void BuildingLODManager::LeaveIfInside() {
    // The flag is cleared before the call, because `LeaveCity` may ask all cities whether the view
    // is inside them, and this one must not count.
    if (std::exchange(isInside_, false)) LeaveCity();
}

void BuildingLODManager::UpdateCityState() {
    const bool isInside = Distance(Map::Current().viewCenter(), position()) <= cityRadius_;
    // Acts on a change alone. The new state is stored before `EnterCity` or `LeaveCity` runs, as
    // in `LeaveIfInside`.
    if (!SetIfNew(isInside_, isInside)) return;
    if (isInside)
        EnterCity();
    else
        LeaveCity();
}

void BuildingLODManager::DrawGizmos(GizmoPen& pen) const {
    pen.WireSphere(position(), cityRadius_, Color::Blue());
    pen.WireSphere(position(), cityCameraRiseRadius_, Color::Yellow());
    if (const Map* map = Map::currentMap()) pen.GroundRect(map->viewport(), Color::Magenta());
    for (const ElementRef& element : cities_) {
        if (element && element->isVisible()) element->DrawGizmos(pen);
    }
}

float BuildingLODManager::viewportWidthAtCurrentCameraHeight() const {
    // A field of view of 0 means that none has been computed since the group was enabled.
    return fov_ == 0 ? 0 : Utils::CalculateViewportWidth(fov_);
}

bool BuildingLODManager::IsInViewport(float radius, const Rect& viewport) const {
    return Utils::IsRectCircleIntersected(viewport.Center(), viewport.Size(), position().XZ(), radius);
}

}  // namespace Qelt::Map
