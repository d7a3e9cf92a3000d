#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// Limits the detail of its model's shader, and so of all that use that shader, to what the layer's LOD says.
class RiverView final : public ModelView {
public:
    using ModelView::ModelView;

private:
    void OnModelReady(ModelBase& model) override;
};

class RiverLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

private:
    std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override {
        return CreateWithModel<RiverView>(data);
    }
};

/// The pieces of the rivers: placed models whose water is painted more cheaply from afar.
class RiverLayer final : public ModelLayer {
private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerRiver final : public WrapperOf<RiverLayer> {
public:
    using WrapperOf::WrapperOf;
};

}  // namespace Qelt::Map
