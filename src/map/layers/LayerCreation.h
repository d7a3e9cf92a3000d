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

/// The description of a layer that is created at run time. The layer is centred on the current map.
struct NewLayer {
    std::string name;
    Vector2 size;
    /// 0 selects a new id.
    int layerID = 0;

    /// Sets the id, the name and the offset of `record`, and adds a single LOD.
    void Fill(config::MapLayerData& record) const;
};

// Each function creates a layer and adds it to the map. Returns null and logs an error if the layer cannot be created.

std::shared_ptr<GridModelLayer> CreateGridModelLayer(const NewLayer& layer, Vector2 tileSize, GridType gridType);
std::shared_ptr<ComplexGridModelLayer> CreateComplexGridModelLayer(const NewLayer& layer, Vector2 tileSize);
std::shared_ptr<BlendTerrainLayer> CreateBlendTerrainLayer(const NewLayer& layer, Vector2 tileSize);
std::shared_ptr<ModelLayer> CreateModelLayer(const NewLayer& layer);
std::shared_ptr<CircleBorderLayer> CreateCircleBorderLayer(const NewLayer& layer);
std::shared_ptr<RailwayLayer> CreateRailwayLayer(const NewLayer& layer, const RailInfo& rails);

}  // namespace Qelt::Map
