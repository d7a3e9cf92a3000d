#pragma once

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

class CityWall;

enum class CityLODState { Expanded, Iconic, Scaling };

/// A city. Of the cities in the viewport, only two show more than their main building: the player's city, and the other
/// city that is nearest to the look-at point. While the look-at point is inside a city, the camera may be lower than
/// elsewhere.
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
    /// Returns null if there are no cities. If several cities have the same distance, returns the first of them.
    static Ref<CityLODManager> GetNearestCityToViewCenter(const Table<CityLODManager>& cities);

    /// `item`, `area` and `slot` contain decorations, which are visible only while the camera is below the heights at
    /// which buildings grow. Any argument may be null.
    void SetCityGameObjects(Ref<SceneObject> wall, Ref<SceneObject> item, Ref<SceneObject> area, Ref<SceneObject> slot);
    void SetDecorationsActive(bool active);
    void ShowWall(bool visible);
    void RemoveWall(ElementRef wall);

    void SetAsPlayerCity(bool isPlayerCity) override;
    bool onlyShowMainCity() const { return onlyShowMainCity_; }
    void SetOnlyShowMainCity(bool only);
    /// Returns 0 if the camera is below the band of heights in which buildings grow, 1 if it is within the band, and 2
    /// if it is above the band. Returns 0 if there is no building.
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
    /// The last value that the listeners of `PlayerCityEnterLeaveViewport` received since the city was enabled, or
    /// false if they received none.
    bool isReportedInViewport_ = false;
};

}  // namespace Qelt::Map
