#pragma once

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

/// A resource spot: an object with a child "mainBuilding" and further buildings, each with a
/// `ResourceBuildingLODControl`.
class ResourceBuildingLODManager final : public BuildingLODManager {
public:
    /// Sets up a spot at its present position. May be called again after `UninitGameObjectLOD`. Logs an error if there
    /// is no main building.
    static void InitGameObjectLOD(SceneObject& resourceBuilding);
    /// Stops managing the spot. The buildings keep their recorded overlaps.
    static void UninitGameObjectLOD(SceneObject& resourceBuilding);
    static void UpdateAllCities(bool forceUpdate, const Rect& viewport);

private:
    void OnEnableImpl() override;
    void OnDisableImpl() override;
    void OnDestroyImpl() override { OnDisableImpl(); }
    void OnAddCity(IBuildingElement& element) override;
    // Resource spots do not limit the camera.
    void UpdateCityState() override {}
    void EnterCity() override {}
    void LeaveCity() override {}
};

}  // namespace Qelt::Map
