#pragma once

#include "map/geometry/QuadTree.h"
#include "map/layers/MapLayerViewport.h"
#include "map/layers/objects/MapObjectLayerData.h"

namespace Qelt::Map {

/// Stores `ModelData` records in a quad tree. When the viewport moves, records that enter a rectangle slightly larger
/// than the viewport become active, and records that leave this rectangle become inactive. A record that is added or
/// moved becomes active only if its bounds touch the viewport itself.
class QuadTreeObjectLayerData : public MapObjectLayerData {
public:
    explicit QuadTreeObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager = {},
                                     Ref<KeepScaleConfig> scaleConfig = {});

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    /// Returns an object whose bounds are at most 0.1 units from the point along each axis, or null. If there are
    /// several, returns any of them.
    MapObjectData* FindObjectAtPosition(Vector3 pos) override;
    static bool IsInViewRange(const MapObjectData& record, const Rect& viewport);
    /// Activates or deactivates the records in the area that pass the check. Skips records whose `IgnoreViewport` is
    /// true.
    void SetObjectsActiveStateInRange(const Rect& area, CheckQuadTreeObjectVisibility check, bool active);

protected:
    bool IsAbleToAdd(const MapObjectData& record) const override { return dynamic_cast<const ModelData*>(&record); }
    void OnAddObjectData(MapObjectData& record) override;
    void OnRemoveObjectData(MapObjectData& record) override { tree_.RemoveObject(static_cast<ModelData&>(record)); }
    void OnPositionChange(MapObjectData& record) override { UpdateQuadTreeIndex(record); }
    void OnRotationChange(MapObjectData& record) override { UpdateQuadTreeIndex(record); }
    void OnScaleChange(MapObjectData& record) override { UpdateQuadTreeIndex(record); }

private:
    void UpdateObjectActiveState(const Rect& before, const Rect& now);
    void UpdateQuadTreeIndex(MapObjectData& record);
    /// Returns the records in the area that pass the check. The next query overwrites the result.
    const std::vector<ModelData*>& Query(const Rect& area, CheckQuadTreeObjectVisibility check);

    QuadTree<ModelData> tree_;
    std::vector<ModelData*> found_;
    MapLayerViewport viewport_;
    bool firstUpdate_ = true;
};

}  // namespace Qelt::Map
