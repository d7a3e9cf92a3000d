#pragma once

#include "map/file/LayerRecords.h"

namespace Qelt::Map {

class BlendTerrainLayer;
class CircleBorderLayer;
class ComplexGridModelLayer;
class GridModelLayer;
class ModelLayer;
class RailwayLayer;
struct RailInfo;

/// An empty layer that is made by code and lies in the middle of the current map.
struct NewLayer {
    std::string name;
    Vector2 size;
    /// 0 asks for a new one.
    int layerID = 0;

    /// Writes what the record of every kind of layer has.
    void Fill(config::MapLayerData& record) const;
};

// Each is added to the map, or logged and null if its measures make no sense.
std::shared_ptr<GridModelLayer> CreateGridModelLayer(const NewLayer& layer, Vector2 tileSize, GridType gridType);
std::shared_ptr<ComplexGridModelLayer> CreateComplexGridModelLayer(const NewLayer& layer, Vector2 tileSize);
std::shared_ptr<BlendTerrainLayer> CreateBlendTerrainLayer(const NewLayer& layer, Vector2 tileSize);
std::shared_ptr<ModelLayer> CreateModelLayer(const NewLayer& layer);
std::shared_ptr<CircleBorderLayer> CreateCircleBorderLayer(const NewLayer& layer);
std::shared_ptr<RailwayLayer> CreateRailwayLayer(const NewLayer& layer, const RailInfo& rails);

}  // namespace Qelt::Map
