#pragma once

#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// The view of a rail segment. Shows nothing at the LOD at which another segment, the group's leader, shows the whole
/// rail. If the pool has no unused model, loads one through the loading queue.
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
