#pragma once

#include "map/layers/objects/ObjectTable.h"
#include "map/models/ModelLODGroup.h"

namespace Qelt::Map {

/// The data of a layer whose records come, go and move one by one. A derived class files them in its own index, and
/// switches them in `UpdateViewport`.
class MapObjectLayerData : public ObjectTable {
public:
    explicit MapObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager = {});

    ModelLODGroupManager& lodGroupManager() { return groupManager_; }
    void AddModelLODGroup(std::shared_ptr<ModelLODGroup> group) { groupManager_.AddGroup(std::move(group)); }

    /// False, and nothing changes, for a known id or a record that does not fit. The view is not told.
    bool AddObjectData(const std::shared_ptr<MapObjectData>& data);
    /// Destroys the record. The view is not told.
    bool RemoveObjectData(int objectDataID);
    /// Adds a `Record` for each of the file's objects.
    template <class Record = ModelData, class Stored = config::MapObjectData>
    void LoadObjects(const config::MapLayerData& layer) {
        isLoading = true;
        for (const auto& object : layer.Objects()) {
            if (const auto* stored = dynamic_cast<const Stored*>(object.get()))
                AddOrDisown(BaseObject::Create<Record>(*stored));
        }
        isLoading = false;
    }
    /// Leaves nothing of a record that is refused.
    bool AddOrDisown(const std::shared_ptr<MapObjectData>& data);

    using ObjectTable::SetObjectActive;
    void SetObjectActive(MapObjectData& objectData, bool active, int lod) override;

    // Each change is broadcast on the map. An unknown id is ignored.
    void SetObjectPosition(int objectID, Vector3 newPos);
    virtual void SetObjectScale(int objectID, Vector3 scale);
    virtual void SetObjectRotation(int objectID, Quaternion rotation);

    /// Throws, unless the layer has an index that can tell.
    virtual MapObjectData* FindObjectAtPosition(Vector3 pos);
    MapObjectData* FindObjectAtExactSamePosition(Vector3 pos) const;

protected:
    virtual bool IsAbleToAdd(const MapObjectData& /*record*/) const { return true; }
    /// The record is in the table by now, and may be given its first state by `SetObjectActiveImpl`.
    virtual void OnAddObjectData(MapObjectData& record) = 0;
    /// The record is still in the table.
    virtual void OnRemoveObjectData(MapObjectData& record) = 0;
    virtual void OnPositionChange(MapObjectData& /*record*/) {}
    virtual void OnRotationChange(MapObjectData& /*record*/) {}
    virtual void OnScaleChange(MapObjectData& /*record*/) {}

    /// Whether `SetObjectActive` is put off as a frame action, which then shows LOD 0.
    bool useFrameAction_ = false;

private:
    void ChangeObject(int objectID, const std::function<void(MapObjectData&)>& change);

    ModelLODGroupManager groupManager_;
    int frameActionQueueIndex_;
};

}  // namespace Qelt::Map
