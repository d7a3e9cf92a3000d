#pragma once

#include "map/buildings/BuildingLODManager.h"

namespace Qelt::Map {

/// A resource spot: a child "mainBuilding" and further buildings round it, each with a `ResourceBuildingLODControl`.
class ResourceBuildingLODManager final : public BuildingLODManager {
public:
    /// Sets up a spot that stands in its place, for the first time or again. One without a main building is logged.
    static void InitGameObjectLOD(SceneObject& resourceBuilding);
    /// Its buildings keep what they have recorded.
    static void UninitGameObjectLOD(SceneObject& resourceBuilding);
    static void UpdateAllCities(bool forceUpdate, const Rect& viewport);

private:
    void OnEnableImpl() override;
    void OnDisableImpl() override;
    void OnDestroyImpl() override { OnDisableImpl(); }
    void OnAddCity(IBuildingElement& element) override;
    // A spot sets the camera no limits.
    void UpdateCityState() override {}
    void EnterCity() override {}
    void LeaveCity() override {}
};

}  // namespace Qelt::Map
