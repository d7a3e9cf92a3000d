#pragma once

#include "map/layers/objects/ObjectTable.h"
#include "map/models/KeepScaleUpdater.h"
#include "map/models/ModelLODGroup.h"

namespace Qelt::Map {

/// The data of a layer whose records can be added, removed and moved. Derived classes index the records by position.
/// Their `UpdateViewport` activates the records in the viewport.
class MapObjectLayerData : public ObjectTable {
public:
    /// With `scaleConfigs`, active records are scaled by the camera's height.
    explicit MapObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager = {},
                                std::vector<Ref<KeepScaleConfig>> scaleConfigs = {});

    ModelLODGroupManager& lodGroupManager() { return groupManager_; }
    void AddModelLODGroup(std::shared_ptr<ModelLODGroup> group) { groupManager_.AddGroup(std::move(group)); }

    /// Returns false and changes nothing if there is a record with the same id or the layer cannot hold the record.
    /// Does not show the record in the view.
    bool AddObjectData(const std::shared_ptr<MapObjectData>& data);
    /// Destroys the record. Does not notify the view.
    bool RemoveObjectData(int objectDataID);
    template <class Record = ModelData, class Stored = config::MapObjectData>
    void LoadObjects(const config::MapLayerData& layer) {
        isLoading = true;
        for (const auto& object : layer.Objects()) {
            if (const auto* stored = dynamic_cast<const Stored*>(object.get()))
                AddOrDiscard(BaseObject::Create<Record>(*stored));
        }
        isLoading = false;
    }
    /// Like `AddObjectData`, but also removes a rejected record from the map.
    bool AddOrDiscard(const std::shared_ptr<MapObjectData>& data);

    using ObjectTable::SetObjectActive;
    void SetObjectActive(MapObjectData& objectData, bool active, int lod) override;

    // Each function broadcasts a `GMMapObjectTransformChange`, or does nothing if the id is unknown.

    void SetObjectPosition(int objectID, Vector3 newPos);
    virtual void SetObjectScale(int objectID, Vector3 scale);
    virtual void SetObjectRotation(int objectID, Quaternion rotation);

    /// Scales the record for the camera's height, if the layer has a scale config.
    void SetObjectScale(MapObjectData& record);
    /// Scales all active records for the camera's height. Does nothing if the camera's last move was completely outside
    /// the height ranges of the scale configs.
    void UpdateScale();
    /// Sets the record's scale to `factor` along the z axis and to 1 along the other axes.
    virtual void SetScale(MapObjectData& record, float factor) { Rescale(record, {1, 1, factor}); }

    /// Throws if the layer cannot search by position.
    virtual MapObjectData* FindObjectAtPosition(Vector3 pos);
    MapObjectData* FindObjectAtExactSamePosition(Vector3 pos) const;

protected:
    virtual bool IsAbleToAdd(const MapObjectData& /*record*/) const { return true; }
    /// Called after the record was added. May set the record's initial state by `SetObjectActiveImpl`.
    virtual void OnAddObjectData(MapObjectData& record) = 0;
    /// Called before the record is removed.
    virtual void OnRemoveObjectData(MapObjectData& record) = 0;
    virtual void OnPositionChange(MapObjectData& /*record*/) {}
    virtual void OnRotationChange(MapObjectData& /*record*/) {}
    virtual void OnScaleChange(MapObjectData& /*record*/) {}

    /// If true, `SetObjectActive` ignores the LOD and queues a frame action, which uses LOD 0.
    bool useFrameAction_ = false;
    KeepScaleUpdater scaleUpdater_;

private:
    void ChangeObject(int objectID, const std::function<void(MapObjectData&)>& change);

    ModelLODGroupManager groupManager_;
    int frameActionQueueIndex_;
};

}  // namespace Qelt::Map
