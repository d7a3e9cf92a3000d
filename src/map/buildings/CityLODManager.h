#pragma once

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

class CityWall;

enum class CityLODState { Expanded, Iconic, Scaling };

/// A city. Shows more than its main building only if it is the player's city, or the nearest of the other visible
/// cities to the look-at point. While the look-at point is inside a city, the camera may be lower than elsewhere.
class CityLODManager final : public BuildingLODManager {
public:
    /// Called when the player's city enters (true) or leaves (false) the viewport.
    static CallbackList<bool>& PlayerCityEnterLeaveViewport();
    /// Does not contain the player's city.
    static const Table<CityLODManager>& citiesInViewport();

    static void UpdateAllCities(bool forceUpdate, const Rect& viewport);
    /// Limits the cities in `citiesInViewport` to their main buildings, except for the city nearest to the look-at
    /// point.
    static void UpdateCityInViewportCall();
    /// Returns the first of several cities at the same distance, or null if there are no cities.
    static Ref<CityLODManager> GetNearestCityToViewCenter(const Table<CityLODManager>& cities);

    /// `item`, `area` and `slot` contain decorations, which are visible only while the camera is below the heights at
    /// which buildings grow. Any argument may be null.
    void SetCityGameObjects(Ref<SceneObject> wall, Ref<SceneObject> item, Ref<SceneObject> area, Ref<SceneObject> slot);
    void SetDecorationsActive(bool active);
    void ShowWall(bool visible);
    void RemoveWall(ElementRef wall);

    bool onlyShowMainCity() const { return onlyShowMainCity_; }
    void SetOnlyShowMainCity(bool only);
    /// Returns 0 while the camera is below the heights at which buildings grow, 1 while it is between them, and 2 above
    /// them. Returns 0 if there is no building.
    int GetCameraHeightSection() const;
    static CityLODState GetState();

private:
    void OnEnableImpl() override;
    void OnDisableImpl() override;
    void OnDestroyImpl() override { OnDisableImpl(); }
    void OnDownScaleChange(float height, bool cameraRising) override;
    void OnUpScaleChange(float /*height*/, bool cameraRising) override { InvokeUpScaleEvent(cameraRising); }
    void OnAddCity(IBuildingElement& /*element*/) override {}
    void EnterCity() override;
    void LeaveCity() override;
    void UpdateCitiesInViewport(bool inViewport) override;
    void UpdateCityEnterLeaveViewport(bool inViewport) override;

    Ref<CityWall> wall_;
    std::array<Ref<SceneObject>, 3> decorations_;
    /// The last value that was sent to the listeners of `PlayerCityEnterLeaveViewport`.
    bool isReportedInViewport_ = false;
};

}  // namespace Qelt::Map
