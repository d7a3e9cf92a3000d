#pragma once

#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// The view of a rail segment or a tunnel. Shows nothing if another segment shows the whole rail at the same LOD. If
/// the pool has no unused model and `asyncLoading` is set, the loading queue creates the model later.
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
    std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override {
        return CreateWithModel<RailObjectView>(data);
    }
};

}  // namespace Qelt::Map
