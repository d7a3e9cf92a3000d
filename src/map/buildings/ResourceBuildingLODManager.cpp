/*
 * Connects the parts of a resource spot to its manager, and keeps a table of the enabled spots by
 * instance id. `InitGameObjectLOD` passes the manager to the controls and fades below each child,
 * and they register themselves with it. The main building's position then becomes the position of
 * the spot. `UpdateAllCities` reaches a spot only through the table, so a disabled spot is not
 * updated.
 */
#include "map/buildings/ResourceBuildingLODManager.h"

#include "base/Immortal.h"
#include "base/Log.h"
#include "map/buildings/LODFade.h"
#include "map/buildings/ResourceBuildingLODControl.h"
#include "map/camera/MapCameraMgr.h"

namespace Qelt::Map {
namespace {

Immortal<BuildingLODManager::Table<ResourceBuildingLODManager>> gResourceSpots;

}  // namespace

REGISTER_TYPE(ResourceBuildingLODManager);

void ResourceBuildingLODManager::InitGameObjectLOD(SceneObject& resourceBuilding) {
    const auto manager = resourceBuilding.GetComponent<ResourceBuildingLODManager>();
    Ref<SceneObject> main;
    for (const Ref<SceneObject> child : resourceBuilding.Children()) {
        for (const auto control : child->GetComponentsBelow<ResourceBuildingLODControl>(Among::Active))
            control->Init(manager);
        // `LODFade::Init` needs a manager, whereas the controls' `Init` accepts null and does
        // nothing.
        if (const auto fade = child->GetComponentBelow<LODFade>(Among::Active); fade && manager) fade->Init(manager);
        // Only direct children are compared. If several have this name, the last one is used.
        if (child->Name() == "mainBuilding") main = child;
    }
    // At this point the controls and fades are already registered; only `SetCityInfo` is skipped.
    if (!main) {
        return Log::Error(
            "resource spot's main building not found!, there must be a game object named mainBuilding in prefab!");
    }
    if (manager) manager->SetCityInfo(main, main->Position(), {}, /*cityRadius=*/0, /*cameraRiseRadius=*/0);
}

void ResourceBuildingLODManager::UninitGameObjectLOD(SceneObject& resourceBuilding) {
    if (const auto manager = resourceBuilding.GetComponent<ResourceBuildingLODManager>()) manager->Cleanup();
}

void ResourceBuildingLODManager::UpdateAllCities(bool forceUpdate, const Rect& viewport) {
    ForEachRunning(*gResourceSpots, [&](ResourceBuildingLODManager& spot) { spot.UpdateCity(forceUpdate, viewport); });
}

void ResourceBuildingLODManager::OnEnableImpl() {
    isPlayerCity_ = false;
    gResourceSpots->Add(Owner().InstanceId(), this);
}

void ResourceBuildingLODManager::OnDisableImpl() { gResourceSpots->Remove(Owner().InstanceId()); }

void ResourceBuildingLODManager::OnAddCity(IBuildingElement& element) {
    // A height equal to the limit already hides the building. Below the limit, the building keeps
    // the visibility it has.
    if (!element.isMainBuilding() && MapCameraMgr::currentCameraHeight() >= cityOpenCameraHeight_)
        element.SetVisible(false);
}

}  // namespace Qelt::Map
