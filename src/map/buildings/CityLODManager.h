#pragma once

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

class CityWall;

enum class CityLODState { Expanded, Iconic, Scaling };

/// A city. Only the player's, and of the others in view the one nearest to its centre, show more than their main
/// building. While the view's centre is inside a city the camera may come lower than elsewhere.
class CityLODManager final : public BuildingLODManager {
public:
    /// Raised with whether the player's city is in the viewport now.
    static CallbackList<bool>& PlayerCityEnterLeaveViewport();
    /// Without the player's city.
    static const Table<CityLODManager>& citiesInViewport();

    static void UpdateAllCities(bool forceUpdate, const Rect& viewport);
    /// Unfolds the nearest city in view, and folds the others.
    static void UpdateCityInViewportCall();
    /// Of equally near cities the first; empty without cities.
    static Ref<CityLODManager> GetNearestCityToViewCenter(const Table<CityLODManager>& cities);

    /// The last three hold decorations, which show only below the band. Each may be empty.
    void SetCityGameObjects(Ref<SceneObject> wall, Ref<SceneObject> item, Ref<SceneObject> area, Ref<SceneObject> slot);
    void SetDecorationsActive(bool active);
    void ShowWall(bool visible);
    void RemoveWall(ElementRef wall);

    bool onlyShowMainCity() const { return onlyShowMainCity_; }
    void SetOnlyShowMainCity(bool only);
    /// 0 if the camera is below the band of heights in which the city's first building grows, or if there is none; 1
    /// within the band; 2 above.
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
    /// Whether the listeners know of the player's city that it is in the viewport.
    bool isAnnounced_ = false;
};

}  // namespace Qelt::Map
