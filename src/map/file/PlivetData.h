#pragma once

#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "map/file/LayerRecords.h"

namespace Qelt::Map {
namespace config {

struct EditorSetting {
    /// The lowest and the highest camera height.
    Vector2 cameraMoveRange{1, 500};
    /// The folder of the map's other files.
    std::string dataFolder = "Assets/Res/map/MapData";
    std::string exportFolder;
};

struct Camera {
    Vector3 position{0, 50, 0};
    Quaternion rotation = Quaternion::Euler(45, 0, 0);
    bool orthographic = false;
    float verticalFov = 51;
    float orthongonalSize = 0;
};

struct MapLOD {
    float cameraHeight = 0;
    float viewWidth = 0;
    float viewHeight = 0;
    std::vector<std::string> displayingUnits;
};

struct MapLODConfig {
    std::vector<MapLOD> lods{1};
};

struct MapData {
    float width = 0;
    float height = 0;
    float borderHeight = 0;
    bool isCircle = false;
    /// An entry is null if its type of layer is unknown or only for the editor.
    std::vector<std::unique_ptr<MapLayerData>> mapLayers;
    MapLODConfig lodConfig;
    Camera camera;
};

/// The prefabs of a tile's children at one LOD. Each list has one entry for each child.
struct ModelTemplateChildrenPrefabInfo {
    std::vector<std::string> childrenPrefabPaths;
    std::vector<std::string> childrenPrefabTags;
    std::vector<Rect> childrenPrefabBounds;
    std::vector<Vector3> childrenPrefabPosition;
    std::vector<Vector3> childrenPrefabScaling;
    std::vector<Quaternion> childrenPrefabRotation;
};

struct ModelTemplateLODInfo {
    std::vector<int> existedLODs;
    std::vector<std::string> lodPrefabPaths;
};

struct ModelTemplate : NamedObject {
    std::string prefabPath;
    Bounds bounds;
    bool isTileModelTemplate = false;
    bool generated = false;
    std::vector<ModelTemplateChildrenPrefabInfo> childrenPrefabs;
    std::optional<ModelTemplateLODInfo> lodInfo;
    bool preload = false;

    bool HasOnlyFiniteNumbers() const;
};

struct ModelTemplates {
    std::vector<ModelTemplate> modelTemplates;
};

struct PrefabGroup {
    std::string name;
    Color32 color;
    std::vector<std::string> prefabPaths;
};

struct PrefabManager {
    std::vector<PrefabGroup> groups;
};

struct MapPrefabObstacle {
    int id = 0;
    std::vector<Vector3> vertices;
    std::vector<int> triangleIndices;
};

struct MapLocalObstacleManager {
    float regionWidth = 180;
    float regionHeight = 180;
    /// The obstacle id of each region, row by row. 0 if the region has none.
    std::vector<int> tiles;
    std::vector<MapPrefabObstacle> obstacles;
    std::string obstacleMaterialPath;
};

struct MapGlobalObstacleManager {
    std::vector<Vector3> obstacleVertices;
    std::vector<int> obstacleIndices;
    std::string obstacleMaterialPath;
};

/// Empty if the map has no camera collider.
struct CameraCollider {
    std::vector<Vector3> vertices;
    std::vector<int> indices;
};

}  // namespace config

/// The contents of a map file. Needed only until the map and its layers have been created.
struct PlivetData {
    config::EditorSetting setting;
    config::ModelTemplates modelTemplates;
    config::PrefabManager terrainPrefabManager;
    config::MapLocalObstacleManager localObstacleManager;
    config::MapGlobalObstacleManager globalObstacleManager;
    config::CameraCollider cameraCollider;
    std::vector<std::string> ruinObjectTypes{"Ruin"};
    config::MapData map;
    /// The reason why the file could not be loaded. Empty if it was loaded.
    std::string whyEmpty;

    /// Returns the first layer whose name contains `name`, or null.
    const config::MapLayerData* GetMapLayerData(std::string_view name) const;
    /// Returns the first record with that id, or null. Searches the model templates, then the layers and their records.
    const config::BaseObject* FindObject(int id) const;
    void OnDestroy() { *this = PlivetData(); }
};

}  // namespace Qelt::Map
