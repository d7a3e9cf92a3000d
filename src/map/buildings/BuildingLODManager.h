#pragma once

#include "base/OrderedMap.h"
#include "engine/maths/Rect.h"
#include "engine/scene/SceneObject.h"
#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

class LODFade;

/// Shows and hides the buildings of a group, which is a city or a resource spot. A component of the group's root
/// object. Buildings grow while the camera rises through a band of heights. Below the band, all buildings are visible.
/// Within the band, one of two overlapping buildings is hidden. Above the band, only the main building is visible.
///
///     for (control : controls) control->Init(manager, ...);
///     manager->SetCityInfo(palace, start, end, radius, riseRadius);
///     BuildingLODManagerController::Update(false);  // once a frame, for all groups
///     manager->Cleanup();                           // before the group is returned to a pool
class BuildingLODManager : public Component {
public:
    /// Managers by the instance id of their scene objects.
    template <class Manager>
    using Table = OrderedMap<int, Ref<Manager>>;

    static void Describe(Fields& fields);

    /// Starts to manage the group. All groups then use the band of heights of this main building.
    /// `mainBuildingStartPos` is in world coordinates, `mainBuildingEndPos` relative to the group. Does nothing if
    /// `mainBuilding` has no component that implements `IBuilding`.
    void SetCityInfo(Ref<SceneObject> mainBuilding, Vector3 mainBuildingStartPos, Vector3 mainBuildingEndPos,
                     float cityRadius, float cameraRiseRadius);
    void SetCityStartPosition(Vector3 start);
    virtual void SetAsPlayerCity(bool isPlayerCity) { isPlayerCity_ = isPlayerCity; }
    /// Stops managing the group and removes its elements. `LODFade` components stay registered.
    virtual void Cleanup();

    // An element or a `LODFade` that is added twice is in the list only once.

    void AddCity(ElementRef element);
    void RemoveCity(ElementRef element);
    void AddFadeObject(Ref<LODFade> fade);
    void RemoveFadeObject(Ref<LODFade> fade);

    /// For cities: adds a callback for the camera crossing the main building's `lowerHeight`. The argument is true if
    /// the camera is rising.
    void SetDownScaleEvent(Callback<bool> callback);
    /// For cities: adds a callback for the camera crossing the main building's `upperHeight`. The argument is true if
    /// the camera is rising.
    void SetUpScaleEvent(Callback<bool> callback);
    void InvokeDownScaleEvent(bool cameraRising) { downScaleEvent_.Invoke(cameraRising); }
    void InvokeUpScaleEvent(bool cameraRising) { upScaleEvent_.Invoke(cameraRising); }

    /// Called once a frame. Updates the elements if their sizes may have changed. Skips most updates while the group is
    /// outside the viewport, unless it is the player's city.
    void UpdateCity(bool forceUpdate, const Rect& viewport);
    /// Updates all elements for the present camera height.
    void DoUpdateCity();
    void UpdateCityVisibility();

    bool IsInViewport(float radius, const Rect& viewport) const;
    Vector3 position() const { return Owner().Position(); }
    /// True if this is a city and the look-at point is within its radius. Not updated while the camera is above the
    /// heights at which buildings grow.
    bool isInside() const { return isInside_; }
    // Both values are computed for the camera's height, clamped to the range from `cityCollapseCameraHeight_` to
    // `cityOpenCameraHeight_`. Both are 0 while the group is disabled, and until `UpdateCity` has computed the field of
    // view.

    float fovAtCurrentCameraHeight() const { return fov_; }
    float viewportWidthAtCurrentCameraHeight() const;

    /// Shows and hides the elements for the present camera height.
    void CheckCityCollision();
    static bool IsObjectHit(const IBuildingElement& a, const IBuildingElement& b);
    /// Always true if one of the elements is a main building, because a main building moves and may overlap any other
    /// element.
    static bool IsObjectHitWithMaxRadius(const IBuildingElement& a, const IBuildingElement& b);
    static bool IsHit(const IBuilding& a, float radiusA, const IBuilding& b, float radiusB);
    void CreateCollidableList();
    void CreatePotentialCollidableBuildingList(IBuildingElement& element);

    /// Draws the group's radius in blue, the radius of the camera's rise in yellow, the viewport in magenta, and the
    /// visible buildings.
    void DrawGizmos(GizmoPen& pen) const;

    void WhenEnabled() final { OnEnableImpl(); }
    void FirstFrame() final { dirty_ = true; }
    void WhenDisabled() final;
    void WhenDestroyed() final;

protected:
    virtual void OnEnableImpl() = 0;
    virtual void OnDisableImpl() = 0;
    virtual void OnDestroyImpl() = 0;
    virtual void OnDownScaleChange(float /*height*/, bool /*cameraRising*/) {}
    virtual void OnUpScaleChange(float /*height*/, bool /*cameraRising*/) {}
    virtual void OnAddCity(IBuildingElement& element) = 0;
    /// Calls `EnterCity` or `LeaveCity` if the look-at point has entered or left the group.
    virtual void UpdateCityState();
    virtual void EnterCity() = 0;
    virtual void LeaveCity() = 0;
    virtual void UpdateCitiesInViewport(bool /*inViewport*/) {}
    virtual void UpdateCityEnterLeaveViewport(bool /*inViewport*/) {}

    /// Calls `visit` for each running manager. `visit` may change the table and destroy managers.
    template <class Manager>
    static void ForEachRunning(const Table<Manager>& table, auto visit) {
        std::vector<Ref<Manager>> managers;
        managers.reserve(table.Size());
        for (const auto& [id, manager] : table) managers.push_back(manager);
        for (const Ref<Manager> manager : managers) {
            if (manager && manager->IsRunning()) visit(*manager);
        }
    }

    // The highest and the lowest camera height at which buildings grow.
    static inline float cityOpenCameraHeight_ = 0;
    static inline float cityCollapseCameraHeight_ = 0;

    /// The buildings without the wall.
    ElementList cities_;
    /// The buildings and the wall.
    ElementList allObjects_;
    bool isPlayerCity_ = false;
    bool onlyShowMainCity_ = false;
    /// If true, the next `UpdateCity` updates all elements without further checks.
    bool dirty_ = true;
    float cityRadius_ = 2;
    // Arguments of `MapCameraMgr::EnableChangeCameraHeight`, which raises a low camera after the view has left a city.
    float xzDistanceAndHeightRatio_ = 2;
    float cameraRisingSpeed_ = 20;

private:
    /// The part of `UpdateCity` that is skipped while the camera is above the heights at which buildings grow.
    void UpdateUpToBandTop(const Rect& viewport, bool isBelowBand);
    void LeaveIfInside();
    static void ShowOnlyMainBuilding(ElementList elements);

    std::vector<Ref<LODFade>> fades_;
    /// Null before `SetCityInfo` and after `Cleanup`.
    Ref<SceneObject> mainBuilding_;
    /// `isInViewport_` is true while the viewport overlaps a circle with this radius around the group's position.
    float realCityRadius_ = 3;
    /// Only used by `DrawGizmos`.
    float cityCameraRiseRadius_ = 7;
    std::optional<float> lastCheckZoom_;
    bool isInViewport_ = false;
    bool isInside_ = false;
    float fov_ = 0;
    CallbackList<bool> downScaleEvent_;
    CallbackList<bool> upScaleEvent_;
};

class BuildingLODManagerController {
public:
    /// Updates all cities, then all resource spots. Their callbacks may enable, disable and destroy managers.
    static void Update(bool forceUpdate);
};

}  // namespace Qelt::Map
