#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/objects/ModelLayer.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// The view of a river section. Limits the detail of the model's shader according to the layer's LOD. This affects all
/// objects with that shader.
class RiverView final : public ModelView {
public:
    using ModelView::ModelView;

    void SetZoom(float newZoom, bool lodChanged) override;

private:
    void OnModelReady(ModelBase& model) override;
    void LimitDetail(const ModelBase& model) const;
};

class RiverLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

private:
    std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override {
        return CreateWithModel<RiverView>(data);
    }
};

class RiverLayer final : public ModelLayer {
private:
    void Build(const config::MapLayerData& record) override;
};

class MapLayerRiver final : public WrapperOf<RiverLayer> {
public:
    using WrapperOf::WrapperOf;
};

}  // namespace Qelt::Map
