#pragma once

#include "map/layers/objects/QuadTreeObjectLayerData.h"

namespace Qelt::Map {

/// A piece of the ring around the map.
class CircleBorderData final : public ModelData {
public:
    CircleBorderData(int id, int flag, const Placement& placement, int modelTemplateID, bool alwaysVisible)
        : ModelData(id, flag, placement, modelTemplateID), isAlwaysVisible_(alwaysVisible) {}
    explicit CircleBorderData(const config::CircleBorderData& record)
        : ModelData(record), isAlwaysVisible_(record.isAlwaysVisibleAtHigherLODs) {}

    /// True if the piece is also visible at the distant LODs. The bounds of such a piece cover the whole map.
    bool isAlwaysVisibleAtHigherLODs() const { return isAlwaysVisible_; }
    Rect GetBounds() const override { return isAlwaysVisible_ ? Rect{0, 0, 1e6f, 1e6f} : ModelData::GetBounds(); }

private:
    bool isAlwaysVisible_;
};

class CircleBorderLayerData final : public QuadTreeObjectLayerData {
public:
    CircleBorderLayerData(LayerSetup setup, int firstCombinedLOD)
        : QuadTreeObjectLayerData(std::move(setup)), combineBorderLOD(firstCombinedLOD) {}

    /// From this LOD on, only pieces with `isAlwaysVisibleAtHigherLODs` get a model.
    int combineBorderLOD;
};

}  // namespace Qelt::Map
