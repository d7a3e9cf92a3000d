#pragma once

#include "engine/object/Ref.h"
#include "map/kernel/MapLODManager.h"
#include "map/models/ModelTemplateManager.h"
#include "map/models/TerrainPrefabManager.h"

class SceneObject;

namespace Qelt::Map {

class MapCameraCollider;
class MapGlobalObstacleManager;
class MapLocalObstacleManager;
struct PlivetData;

/// The data of a loaded map, without its layers.
class MapData {
public:
    /// The first LOD begins at the camera's lowest height, not at the height in the file.
    MapData(const PlivetData& file, Vector3 viewCenter, Ref<SceneObject> mapRoot);
    ~MapData();

    /// -1 until the first `Map::SetZoom`.
    float zoom = -1;
    float borderHeight = 0;
    bool isCircleMap = false;

    float mapWidth() const { return mapWidth_; }
    /// The size of the map along the world's z.
    float mapHeight() const { return mapHeight_; }
    Vector3 viewCenter() const { return viewCenter_; }
    /// Moves the look-at point. Ignores `offset.y`.
    void MoveViewport(Vector3 offset) { viewCenter_ += Vector3{offset.x, 0, offset.z}; }

    /// Returns a new id with each call: -1, -2 and so on.
    int nextCustomObjectID() { return ReserveCustomObjectIDs(1); }
    /// Reserves `count` ids and returns the first. The others are the next lower numbers.
    int ReserveCustomObjectIDs(int count);
    /// The next new id will be `id` - 1.
    void SetNextCustomObjectID(int id) { customID_ = id; }

    MapLODManager& lodManager() { return lodManager_; }
    ModelTemplateManager& modelTemplateManager() { return modelTemplateManager_; }
    TerrainPrefabManager& terrainPrefabManager() { return terrainPrefabManager_; }
    MapLocalObstacleManager& localObstacleManager() { return *localObstacleManager_; }
    MapGlobalObstacleManager& globalObstacleManager() { return *globalObstacleManager_; }

    /// Adds a template and the templates of its children.
    void AddModelTemplate(const std::shared_ptr<ModelTemplate>& temp);

    ModelTemplate* GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                            ModelTemplateTraits traits = {}) {
        return modelTemplateManager_.GetOrCreateModelTemplate(objectDataID, prefabPath, traits);
    }
    ModelTemplate* GetEntityModelTemplate(int objectDataID) const {
        return modelTemplateManager_.GetEntityModelTemplate(objectDataID);
    }
    void ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath) {
        modelTemplateManager_.ReplaceModelTemplatePrefab(oldPrefabPath, newPrefabPath);
    }
    const auto& modelTemplates() const { return modelTemplateManager_.modelTemplates(); }
    auto GetUsedModelTemplates() const { return modelTemplateManager_.GetUsedModelTemplates(); }

    void OnDestroy() { modelTemplateManager_.OnDestroy(); }

private:
    float mapWidth_;
    float mapHeight_;
    Vector3 viewCenter_;
    int customID_ = 0;
    MapLODManager lodManager_;
    ModelTemplateManager modelTemplateManager_;
    TerrainPrefabManager terrainPrefabManager_;
    std::unique_ptr<MapLocalObstacleManager> localObstacleManager_;
    std::unique_ptr<MapGlobalObstacleManager> globalObstacleManager_;
    /// Null if the file has no camera collider.
    std::unique_ptr<MapCameraCollider> cameraCollider_;
};

}  // namespace Qelt::Map
