#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "map/file/ObjectRecords.h"

namespace Qelt::Map {

enum class GridType { Rectangle, Hexagonal };

/// The layer types of a map file. Layers for the map editor, such as `kRuinLayer`, have no body in the file.
enum class MapLayerType {
    kGridModelLayer = 1,
    kModelLayer,
    kSpriteTileLayer,
    kNavMeshLayer,
    kNPCRegionLayer,
    kBlendTerrainLayer,
    kEntitySpawnLayer,
    kRailwayLayer,
    kLODLayer,
    kCircleBorderLayer,
    kCollisionLayer,
    kRuinLayer,
    kRiverLayer,
    kCameraColliderLayer,
    kComplexGridModelLayer
};

/// The tiles of a layer. The column index increases along the world's x axis, and the row index along the z axis.
struct LayerGrid {
    int rows = 1;
    int cols = 1;
    float tileWidth = 0;
    float tileHeight = 0;
    GridType gridType = GridType::Rectangle;
};

namespace config {

struct MapLayerLODConfigItem {
    float changeZoom = 0;
    float changeZoomThreshold = 0.1f;
    bool hideObject = false;
    int shaderLOD = 100;
};

struct MapLayerLODConfig {
    std::vector<MapLayerLODConfigItem> lodConfigs{1};
};

struct ModelLODGroupManager {
    std::vector<ModelLODGroup> groups;
};

using ObjectList = std::vector<std::unique_ptr<MapObjectData>>;

struct MapLayerData : NamedObject {
    Vector3 offset;
    std::optional<MapLayerLODConfig> config;
    std::optional<ModelLODGroupManager> lodGroupManager;
    bool active = true;

    /// Returns a single tile for a layer without a grid.
    virtual LayerGrid Grid() const { return {}; }
    /// Null entries are empty cells of the grid.
    virtual std::span<const std::unique_ptr<MapObjectData>> Objects() const { return {}; }
    virtual bool HasOnlyFiniteNumbers() const;
    /// Searches the layer's records, then the layer itself. Returns null if none of them has this id.
    virtual const BaseObject* FindObject(int objectID) const;
};

struct LODLayerData : MapLayerData {
    float mapWidth = 0;
    float mapHeight = 0;

    LayerGrid Grid() const override { return {1, 1, mapWidth, mapHeight}; }
};

struct GridObjectLayerData : MapLayerData {
    ObjectList objects;
    float tileWidth = 0;
    float tileHeight = 0;
    int xTileCount = 0;
    int zTileCount = 0;
    GridType gridType = GridType::Rectangle;

    LayerGrid Grid() const override { return {zTileCount, xTileCount, tileWidth, tileHeight, gridType}; }
    std::span<const std::unique_ptr<MapObjectData>> Objects() const override { return objects; }
};

/// `objects` are the grid's cells, row by row.
struct GridModelLayerData : GridObjectLayerData {};

/// `objects` is a plain list, so the index of an object does not identify its cell.
struct ComplexGridModelLayerData : GridObjectLayerData {};

struct MapObjectLayerData : MapLayerData {
    ObjectList objects;
    float width = 0;
    float height = 0;

    LayerGrid Grid() const override { return {1, 1, width, height}; }
    std::span<const std::unique_ptr<MapObjectData>> Objects() const override { return objects; }
};

struct ModelLayerData : MapObjectLayerData {};

struct RiverLayerData : MapObjectLayerData {};

struct RailwayLayerData : MapObjectLayerData {
    float railWidth = 0;
    float railTotalLength = 0;
    float railPrefabLength = 50;
    int count = 0;
    Vector3 center;

    bool HasOnlyFiniteNumbers() const override;
};

struct CircleBorderLayerData : ModelLayerData {
    int combineBorderLOD = 1;
};

struct BlendTerrainLayerData : MapLayerData {
    float tileWidth = 0;
    float tileHeight = 0;
    int rows = 0;
    int cols = 0;
    /// Row by row. An entry is null if its cell is empty.
    std::vector<std::unique_ptr<BlendTerrainTileData>> tiles;

    LayerGrid Grid() const override { return {rows, cols, tileWidth, tileHeight}; }
    const BaseObject* FindObject(int objectID) const override;
};

}  // namespace config
}  // namespace Qelt::Map
