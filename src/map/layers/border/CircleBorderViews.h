#pragma once

#include "map/layers/border/CircleBorderLayerData.h"
#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

class CircleBorderLayerView final : public ModelLayerView {
public:
    CircleBorderLayerView(CircleBorderLayerData& layerData, bool loadsLater);

    // The distant LODs fade in between these two camera heights.

    float crossFadeLowerHeight() const { return lowerHeight_; }
    float crossFadeUpperHeight() const { return upperHeight_; }

    /// Also updates hidden views. Does not call the map listener's `OnMapObjectLODChange`.
    void SetZoom(float zoom, bool lodChanged) override;

private:
    std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;

    float lowerHeight_ = 0;
    float upperHeight_ = 0;
};

class CircleBorderView final : public ModelView {
public:
    CircleBorderView(MapObjectData& data, CircleBorderLayerView& layerView);

    /// Returns the layer's LOD for a piece that is only visible at the near LODs.
    int CalculateLOD() const override;

private:
    Model CreateModelInternal(int newLOD) override;
    Model CreateCrossfadeModel(int newLOD);

    /// The layer's `combineBorderLOD` when this view was created.
    int singleModelLOD_;
};

}  // namespace Qelt::Map
