/*
 * Plain records that extend the layer and object records with ruins, obstacles, camera colliders
 * and rivers. Their layers own their contents by value, except for ruins, which use the inherited
 * object list.
 */
#pragma once

#include "engine/maths/Color.h"
#include "map/file/LayerRecords.h"

// Records that only a map editor uses. Map files do not contain them.

namespace Qelt::Map {

enum class PrefabOutlineType { NavMeshObstacle, ObjectPlacementObstacle };

namespace config {

struct RuinData : ModelData {
    int type = 0;
    int level = 1;
    std::string objectType = "Ruin";
    float radius = 5;
};

// Ruins go into the inherited objects list, which holds pointers to MapObjectData, so code that
// needs the fields of RuinData has to cast.
struct RuinLayerData : ModelLayerData {
    float cellWidth = 0;
    int hordeCount = 0;
    float displayRadius = 0;
    bool textVisible = false;
};

// Neither this type nor the layers derived from it override Grid() or Objects(). They report a
// single tile of size 0, whatever width and height say, and FindObject does not search their
// vectors.
struct OutlineLayerData : MapLayerData {
    float width = 0;
    float height = 0;
    float displayVertexRadius = 0;
};

struct MapCollisionData : NamedObject {
    std::vector<Vector2> navMeshObstacleOutlines;
    std::vector<Vector2> objectPlacementOutlines;
    float radius = 1;
    bool isExtandable = false;
    bool onlyForCollisionCheck = false;
    bool isCreateObstacle = false;
    bool canPlaceDecorationObject = true;
};

struct MapCollisionLayerData : OutlineLayerData {
    PrefabOutlineType displayType = PrefabOutlineType::NavMeshObstacle;
    std::vector<MapCollisionData> collisions;
};

struct CameraColliderData : NamedObject {
    std::vector<Vector2> bottomOutline;
    std::vector<Vector2> topOutline;
    float radius = 1;
    float height = 0;
    std::vector<Vector3> vertices;
    std::vector<int> indices;
};

struct CameraColliderLayerData : OutlineLayerData {
    std::vector<CameraColliderData> colliders;
};

struct PolygonRiverSectionData {
    std::vector<Vector3> outline;
    std::vector<Color> textureData;
};

struct PolygonRiverSplitterData {
    Vector3 startPos;
    Vector3 endPos;
};

struct PolygonRiverData : NamedObject {
    std::vector<Vector2> outline;
    std::vector<PolygonRiverSectionData> sections;
    std::vector<PolygonRiverSplitterData> splitters;
    std::string materialPath;
    int textureSize = 256;
    float radius = 1;
};

struct PolygonRiverLayerData : OutlineLayerData {
    // Holds rivers, despite its name.
    std::vector<PolygonRiverData> collisions;
};

struct PathMapperData {
    // A list of pairs keeps its order and admits repeated keys, unlike a map.
    std::vector<std::pair<std::string, std::string>> paths;
};

}  // namespace config
}  // namespace Qelt::Map
