#pragma once

#include "map/geometry/QuadTree.h"
#include "map/layers/MapLayerViewport.h"
#include "map/layers/objects/MapObjectLayerData.h"
#include "map/models/KeepScaleUpdater.h"

namespace Qelt::Map {

/// Freely placed `ModelData`, shown while their bounds touch a rectangle a little larger than the viewport.
class QuadTreeObjectLayerData : public MapObjectLayerData {
public:
    /// With a `scaleConfig`, the records that it shows are stretched along their z by the camera's height.
    explicit QuadTreeObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager = {},
                                     Ref<KeepScaleConfig> scaleConfig = {});

    bool UpdateViewport(const Rect& newViewport, float newZoom) override;
    /// Of several objects there, the one that is filed deepest.
    MapObjectData* FindObjectAtPosition(Vector3 pos) override;
    static bool IsInViewRange(const MapObjectData& record, const Rect& viewport);
    /// Switches the records that pass the check against the area.
    void SetObjectsActiveStateInRange(const Rect& area, CheckQuadTreeObjectVisibility check, bool active);

    using MapObjectLayerData::SetObjectScale;
    /// Scales by the present factor, if there is one.
    void SetObjectScale(MapObjectData& record);
    void SetScale(MapObjectData& record, float factor) { Rescale(record, {1, 1, factor}); }
    /// Scales all records that are shown.
    void UpdateScale();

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
    /// The records in the area that pass the check; good until the next query.
    const std::vector<ModelData*>& Query(const Rect& area, CheckQuadTreeObjectVisibility check);

    QuadTree<ModelData> tree_;
    std::vector<ModelData*> found_;
    KeepScaleUpdater scaleUpdater_;
    MapLayerViewport viewport_;
    bool firstUpdate_ = true;
};

}  // namespace Qelt::Map
