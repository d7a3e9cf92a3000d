#pragma once

#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// Shows nothing at the LOD where its group's leader draws the whole rail. A model that the pool does not have at hand
/// comes through the loading queue.
class RailObjectView final : public ModelView {
public:
    using ModelView::ModelView;

private:
    Model CreateModelInternal(int newLOD) override;
};

class RailwayLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

private:
    std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override {
        return CreateWithModel<RailObjectView>(data);
    }
};

}  // namespace Qelt::Map
