#pragma once

#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// An object that the game puts on the map. The bounds do not change when the entity moves, so moving entities should
/// override `GetBounds`. If the x of the scale is 0, the entity has the scale of its template.
class DynamicEntity : public ModelData {
public:
    static constexpr int kNoRegion = -1;

    using ModelData::ModelData;

    bool IsDynamicEntity() const override { return true; }
    /// The index of the entity's region when the entity was last passed to `DynamicObjectLayerData::AddObject`.
    int GetGridIndex() const { return gridIndex_; }
    void SetGridIndex(int index) { gridIndex_ = index; }

private:
    int gridIndex_ = 0;
};

using IDynamicObjectData = DynamicEntity;

}  // namespace Qelt::Map
