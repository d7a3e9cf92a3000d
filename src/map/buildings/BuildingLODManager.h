#pragma once

#include "base/OrderedMap.h"
#include "engine/maths/Rect.h"
#include "engine/scene/SceneObject.h"
#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

class LODFade;

/// On the root of a group of buildings: a city or a resource spot. Below a band of camera heights the whole group
/// shows. Within it the buildings grow, and of two that overlap one gives way. Above it the main building stands alone.
///
///     for (control : controls) control->Init(manager, ...);
///     manager->SetCityInfo(palace, start, end, radius, riseRadius);
///     BuildingLODManagerController::Update(false);  // once a frame, for all groups
///     manager->Cleanup();                           // before the group goes back to a pool
class BuildingLODManager : public Component {
public:
    /// Managers by the id of their scene objects.
    template <class Manager>
    using Table = OrderedMap<int, Ref<Manager>>;

    static void Describe(Fields& fields);

    /// Starts the group, unless the main building has no control. That control's band becomes the band of all groups.
    /// The start is a point of the world, the end one of the group.
    void SetCityInfo(Ref<SceneObject> mainBuilding, Vector3 mainBuildingStartPos, Vector3 mainBuildingEndPos,
                     float cityRadius, float cameraRiseRadius);
    void SetCityStartPosition(Vector3 start);
    void SetAsPlayerCity(bool isPlayerCity) { isPlayerCity_ = isPlayerCity; }
    /// Lets go of its elements, but not of its fades.
    virtual void Cleanup();

    // Each is held once.
    void AddCity(ElementRef element);
    void RemoveCity(ElementRef element);
    void AddFadeObject(Ref<LODFade> fade);
    void RemoveFadeObject(Ref<LODFade> fade);

    /// `callback` hears when the camera passes the bottom of the band of heights in which buildings grow, and whether
    /// it is rising.
    void SetDownScaleEvent(Callback<bool> callback);
    /// `callback` hears when the camera passes the top of the band of heights in which buildings grow, and whether it
    /// is rising.
    void SetUpScaleEvent(Callback<bool> callback);
    void InvokeDownScaleEvent(bool cameraRising) { downScaleEvent_.Invoke(cameraRising); }
    void InvokeUpScaleEvent(bool cameraRising) { upScaleEvent_.Invoke(cameraRising); }

    /// A frame's work. The elements follow the zoom only near the heights in which they grow, and only in view or in
    /// the player's city.
    void UpdateCity(bool forceUpdate, const Rect& viewport);
    /// Brings the elements to the camera's height now.
    void DoUpdateCity();
    void UpdateCityVisibility();

    bool IsInViewport(float radius, const Rect& viewport) const;
    Vector3 position() const { return Owner().Position(); }
    /// Whether the view's centre is within the group's radius.
    bool isInside() const { return isInside_; }
    // For the camera's height, kept within the band; 0 before the first ordinary frame.
    float fovAtCurrentCameraHeight() const { return fov_; }
    float viewportWidthAtCurrentCameraHeight() const;

    // Culling.
    /// Of two overlapping elements with the same priority, the one that joined first gives way.
    void CheckCityCollision();
    static bool IsObjectHit(const IBuildingElement& a, const IBuildingElement& b);
    /// A main building may come to overlap anything.
    static bool IsObjectHitWithMaxRadius(const IBuildingElement& a, const IBuildingElement& b);
    static bool IsHit(const IBuilding& a, float radiusA, const IBuilding& b, float radiusB);
    void CreateCollidableList();
    void CreatePotentialCollidableBuildingList(IBuildingElement& element);

    /// Draws the group's radius in blue, that of the camera's rise in yellow, the viewport in magenta, and the visible
    /// buildings.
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
    /// Finds out whether the view's centre has entered or left the group.
    virtual void UpdateCityState();
    virtual void EnterCity() = 0;
    virtual void LeaveCity() = 0;
    virtual void UpdateCitiesInViewport(bool /*inViewport*/) {}
    virtual void UpdateCityEnterLeaveViewport(bool /*inViewport*/) {}

    /// Visits the managers that are in the table now and still run at their turn, so the visit may change the table.
    template <class Manager>
    static void ForEachRunning(const Table<Manager>& table, auto visit) {
        std::vector<Ref<Manager>> managers;
        managers.reserve(table.Size());
        for (const auto& [id, manager] : table) managers.push_back(manager);
        for (const Ref<Manager> manager : managers) {
            if (manager && manager->IsRunning()) visit(*manager);
        }
    }

    // The band's top and bottom.
    static inline float cityOpenCameraHeight_ = 0;
    static inline float cityCollapseCameraHeight_ = 0;

    /// The buildings, without the wall.
    ElementList cities_;
    /// The buildings and the wall.
    ElementList allObjects_;
    bool isPlayerCity_ = false;
    bool onlyShowMainCity_ = false;
    /// The next frame updates the elements, wherever the camera is.
    bool dirty_ = true;
    float cityRadius_ = 2;
    // For the camera's rise when the view leaves a city.
    float xzDistanceAndHeightRatio_ = 2;
    float cameraRisingSpeed_ = 20;

private:
    void FollowZoom(const Rect& viewport, bool isBelowBand);
    /// A group that goes takes back the limits that it has set the camera.
    void EndVisit();
    static void ShowOnlyMainBuilding(ElementList elements);

    std::vector<Ref<LODFade>> fades_;
    /// Set from `SetCityInfo` to `Cleanup`.
    Ref<SceneObject> mainBuilding_;
    /// Tells when the group enters and leaves the viewport.
    float realCityRadius_ = 3;
    /// Only drawn: the rise begins at `cityRadius_`.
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
