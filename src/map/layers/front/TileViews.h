#pragma once

#include "map/layers/PooledLayerView.h"
#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// Shows the children of the big tiles, and nothing for the tiles themselves.
class TileGridObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& record, int lod) override;
};

/// A big tile, which has only a placeholder.
class TileObjectModelView final : public ModelView {
public:
    TileObjectModelView(MapObjectData& data, MapLayerView& layerView) : ModelView(data, layerView) {
        useModelPlaceholder_ = true;
    }
};

/// Another view for the same data, in which each record has a view and a model of its own.
class TileObjectModelLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

    /// A child's view goes with its record.
    void HideObject(MapObjectData& obj, int lod) override;

private:
    std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;
};

}  // namespace Qelt::Map
