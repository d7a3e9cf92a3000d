/*
 * Creates layers at run time by filling a config record and passing it to the layer's `Load`, so
 * that they go through the same checks as any other record. Each public function sets the fields
 * of its own kind of layer, and the templates then add the shared fields and load the result.
 */
#include "map/layers/LayerCreation.h"

#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"
#include "map/layers/border/CircleBorderLayer.h"
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/railway/RailwayLayer.h"

namespace Qelt::Map {
namespace {

template <class Layer>
std::shared_ptr<Layer> LoadNewLayer(const NewLayer& wanted, config::MapLayerData& record) {
    wanted.Fill(record);
    // `Load` calls `shared_from_this`, so a shared pointer must already own the layer. If loading
    // fails, this pointer is the one that frees it.
    const auto layer = std::make_shared<Layer>();
    return layer->Load(record) ? layer : nullptr;
}

// Takes a temporary record, which `LoadNewLayer` could not bind directly to its non-const
// reference. The size must be set before that call, because the layer is built there.
template <class Layer>
std::shared_ptr<Layer> LoadNewObjectLayer(const NewLayer& wanted, config::MapObjectLayerData&& record) {
    record.width = wanted.size.x;
    record.height = wanted.size.y;
    return LoadNewLayer<Layer>(wanted, record);
}

// Rounds the tile counts up so that the grid covers the whole size. A width of 100 with tiles of
// 30 gives 4 columns, which span 120. The offset is derived from the requested size, so the
// surplus lies on the side with the greater x and z.
void LayOutGrid(config::GridObjectLayerData& record, Vector2 size, Vector2 tileSize) {
    record.tileWidth = tileSize.x;
    record.tileHeight = tileSize.y;
    record.xTileCount = Maths::CeilToInt(size.x / tileSize.x);
    record.zTileCount = Maths::CeilToInt(size.y / tileSize.y);
}

}  // namespace

void NewLayer::Fill(config::MapLayerData& record) const {
    record.id = layerID != 0 ? layerID : Map::Current().nextCustomObjectID();
    record.name = name;
    // The offset is the corner with the least x and z, so half of the size is subtracted. A map
    // centre at x = 100, z = 100 and a size of 40 by 20 give x = 80, z = 90.
    record.offset = Map::Current().center() - Utils::ToVector3(size / 2);
    record.config.emplace();
}

std::shared_ptr<GridModelLayer> CreateGridModelLayer(const NewLayer& layer, Vector2 tileSize, GridType gridType) {
    config::GridModelLayerData record;
    LayOutGrid(record, layer.size, tileSize);
    record.gridType = gridType;
    return LoadNewLayer<GridModelLayer>(layer, record);
}

std::shared_ptr<ComplexGridModelLayer> CreateComplexGridModelLayer(const NewLayer& layer, Vector2 tileSize) {
    config::ComplexGridModelLayerData record;
    LayOutGrid(record, layer.size, tileSize);
    return LoadNewLayer<ComplexGridModelLayer>(layer, record);
}

// This record calls its counts `cols` and `rows`, so it sets them here instead of using
// `LayOutGrid`. The rounding is the same.
std::shared_ptr<BlendTerrainLayer> CreateBlendTerrainLayer(const NewLayer& layer, Vector2 tileSize) {
    config::BlendTerrainLayerData record;
    record.tileWidth = tileSize.x;
    record.tileHeight = tileSize.y;
    record.cols = Maths::CeilToInt(layer.size.x / tileSize.x);
    record.rows = Maths::CeilToInt(layer.size.y / tileSize.y);
    return LoadNewLayer<BlendTerrainLayer>(layer, record);
}

std::shared_ptr<ModelLayer> CreateModelLayer(const NewLayer& layer) {
    return LoadNewObjectLayer<ModelLayer>(layer, config::ModelLayerData());
}

std::shared_ptr<CircleBorderLayer> CreateCircleBorderLayer(const NewLayer& layer) {
    return LoadNewObjectLayer<CircleBorderLayer>(layer, config::CircleBorderLayerData());
}

// `center` comes from the caller and is independent of the offset, which `Fill` derives from the
// centre of the map.
std::shared_ptr<RailwayLayer> CreateRailwayLayer(const NewLayer& layer, const RailInfo& rails) {
    config::RailwayLayerData record;
    record.count = rails.railCount;
    record.railWidth = rails.railWidth;
    record.railTotalLength = rails.railTotalLength;
    record.railPrefabLength = rails.railPrefabLength;
    record.center = rails.railwayCenter;
    return LoadNewObjectLayer<RailwayLayer>(layer, std::move(record));
}

}  // namespace Qelt::Map
