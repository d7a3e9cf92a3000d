#pragma once

#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// Something that the game puts on the map. It keeps its first bounds, so one that travels overrides `GetBounds`. With
/// a scale whose x is 0 it is shown at the scale of its template.
class DynamicEntity : public ModelData {
public:
    /// The region of an entity outside the grid.
    static constexpr int kNoRegion = -1;

    using ModelData::ModelData;

    bool IsDynamicEntity() const override { return true; }
    /// The entity's region, since it was last added.
    int GetGridIndex() const { return gridIndex_; }
    void SetGridIndex(int index) { gridIndex_ = index; }

private:
    int gridIndex_ = 0;
};

using IDynamicObjectData = DynamicEntity;

}  // namespace Qelt::Map
