/*
 * Gathers the names, asset paths, sorting values, sizes and id limits that the map code shares.
 * The strings are matched by exact text: `MapView` looks up scene objects with them, and the
 * loading of model templates compares them with tags from the map file. Changing such a string
 * therefore also needs a change in the scenes or map files that contain it. The constants are
 * `inline`, so that the header can be included in many source files and still define each one
 * once.
 */
#pragma once

namespace Qelt::Map::MapDef {

// `MapView` searches the scene for this name, and creates a root with the same name if the search
// finds nothing.
inline constexpr char MAP_ROOT_NAME[] = "MapRoot";
// If an object with this name exists, `MapView` creates no camera, even if it was given none.
inline constexpr char MAP_CAMERA_NAME[] = "MapCamera";
inline constexpr char MAP_LAYER_NAME[] = "MapLayer";
// The four paths below repeat this folder in full, so moving the folder means changing them too.
inline constexpr char MAP_RES_PATH[] = "Assets/Res/Map/";
inline constexpr char MAP_ROOT_RES[] = "Assets/Res/Map/MapRoot.prefab";
// `{0}` is a placeholder for a value: 3 gives "cloud_3.prefab".
inline constexpr char MAP_CLOUD_RES[] = "Assets/Res/Map/MapCloud/cloud_{0}.prefab";
inline constexpr char MAP_RAIL_RES[] = "Assets/Res/Map/MapRail/Rail_20m.prefab";
inline constexpr char MAP_GROUND_TILE_RES[] = "Assets/Res/Map/MapGround/GroundTile_{0}.prefab";
// Stands in place of a prefab path. `MapView::LoadGameObject` compares the path with it first and
// returns an empty object without loading anything.
inline constexpr char DUMMY_OBJECT_NAME[] = "_Dummy";
inline constexpr char COLLISION_MODEL_NAME[] = "Collision Model";

inline constexpr char MAP_LAYER_NODE_GROUND[] = "LayerGround";
inline constexpr char MAP_LAYER_NODE_FRONT[] = "LayerFront";
inline constexpr char MAP_LAYER_NODE_DYNAMIC[] = "LayerDynamicObject";
inline constexpr char MAP_LAYER_NODE_DECORATION[] = "LayerDecoration";
inline constexpr char MAP_LAYER_NODE_RAILWAY[] = "LayerRailway";
inline constexpr char MAP_LAYER_NODE_RELATION[] = "LayerRelation";
inline constexpr char MAP_LAYER_NODE_CLOUD[] = "LayerCloud";
inline constexpr char MAP_LAYER_NODE_LOD[] = "LayerLOD";
inline constexpr char MAP_LAYER_NODE_CIRCLE_BORDER[] = "LayerCircleBorder";
inline constexpr char MAP_LAYER_NODE_COLLISION[] = "LayerCollision";
// This name and the next two do not begin with "Layer", so a node's name can't be derived from its
// constant.
inline constexpr char MAP_LAYER_NODE_NAVMESH[] = "NavMesh_Layer";
inline constexpr char MAP_LAYER_NODE_NPC_REGION[] = "NPC Region Layer";
inline constexpr char MAP_LAYER_NODE_ENTITY_SPAWN[] = "Entity Spawn Layer";
inline constexpr char MAP_LAYER_NODE_RUIN[] = "LayerRuin";
inline constexpr char MAP_LAYER_NODE_POLYGON_RIVER[] = "LayerPolygonRiver";
inline constexpr char MAP_LAYER_NODE_RUNTIME_RIVER[] = "LayerRiver";
inline constexpr char MAP_LAYER_NODE_CAMERA_COLLIDER[] = "LayerCameraCollider";

// The sorting values rise from the ground to the selected objects. The gaps leave room for new
// values, such as 1150 between static and dynamic objects.
inline constexpr int LAYER_SORTING_GROUND = 0;
inline constexpr int LAYER_SORTING_RIVER = 300;
inline constexpr int LAYER_SORTING_MOUNTAIN = 500;
inline constexpr int LAYER_SORTING_FRONT = 1000;
inline constexpr int LAYER_SORTING_STATIC = 1100;
inline constexpr int LAYER_SORTING_DYNAMIC = 1200;
inline constexpr int LAYER_SORTING_CLOUD = 1300;
inline constexpr int LAYER_SORTING_SELECTED = 1500;
inline constexpr float LAYER_DEFAULT_DEPTH = 0;

// `kMountainBounds` in MapTemplates.cpp contains 180 as a plain number, so a new tile size here
// does not change those bounds.
inline constexpr float MAP_GROUND_TILE_W = 180;
inline constexpr float MAP_GROUND_TILE_H = 180;
inline constexpr float MAP_FRONT_TILE_W = 180;
inline constexpr float MAP_FRONT_TILE_H = 180;
inline constexpr float MAP_NPC_REGION_TILE_W = 180;
inline constexpr float MAP_NPC_REGION_TILE_H = 180;
inline constexpr float MAP_GROUND_TILE_ANCHOR = 25;

inline constexpr float MAP_NPC_MOVE_RANGE_MIN = 2;
inline constexpr float MAP_NPC_MOVE_RANGE_MAX = 8;
inline constexpr float MAP_NPC_DENSITY = 80;
inline constexpr int MAP_NPC_WAYPOINT_COUNT = 10;
// The ids from `MapData::nextCustomObjectID` count down from -1 by default, which keeps them apart
// from this range.
inline constexpr int MAP_ENTITY_START_ID = 10000000;
inline constexpr int MAP_ENTITY_END_ID = 20000000;

inline constexpr char MAP_PREFAB_LOD_PREFIX[] = "_lod";
// `GetTileObjectType` maps this tag and the next two to object types. A child with another tag
// counts as a static object.
inline constexpr char MAP_DECORATION_OBJECT[] = "decoration";
inline constexpr char MAP_DECORATION_SCALE_OBJECT[] = "decoration_scale";
inline constexpr char MAP_CHANGE_LOD_OBJECT[] = "change_lod_now";

inline constexpr char MAP_TERRAIN_TILE_QUEUE[] = "terrain tile queue";
inline constexpr char MAP_FRONT_TILE_QUEUE[] = "front tile queue";
inline constexpr char MAP_FRONT_TILE_OVERLAPE_CHECK_QUEUE[] = "front tile overlap check queue";
inline constexpr char MAP_UPDATE_TILE_OBJECT_QUEUE[] = "update tile object queue";
inline constexpr char MAP_OBJECT_LAYER_QUEUE[] = "map object layer queue";

inline constexpr char WALL_COLLIDER_TAG[] = "wall_collider";
inline constexpr char CAMERA_COLLIDER_LAYER[] = "camera_collider";
// A tile's child with this tag gets bounds that no viewport reaches.
inline constexpr char CAMERA_COLLIDER_TAG[] = "camera_collider";
inline constexpr char RIVER_TEXTURE_ALPHA_PROPERTY_NAME[] = "_RiverMask";

/// The maximum number of cells in a layer's grid. Without this limit, a small file could request any amount of memory.
inline constexpr int kMaxGridCells = 1 << 20;

}  // namespace Qelt::Map::MapDef
