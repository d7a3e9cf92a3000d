#pragma once

#include <unordered_map>

#include "engine/object/Callback.h"
#include "map/layers/MapLayerData.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// The records of a layer. A record is active while its object should be visible. Derived classes index the records by
/// position.
class ObjectTable : public MapLayerData {
public:
    using MapLayerData::MapLayerData;

    /// True while the layer adds the records from the map file. Most layers keep these records inactive until the first
    /// update.
    bool isLoading = false;

    bool Contains(int objectID) const override { return objects_.contains(objectID); }
    int objectCount() const { return static_cast<int>(objects_.size()); }
    MapObjectData* GetObjectData(int objectID) const;
    /// Returns the records in the order in which they were added.
    std::vector<MapObjectData*> objects() const;
    /// Appends all records in the order in which they were added.
    void GetAllObjects(std::vector<MapObjectData*>& objects) const;
    /// The active records, indexed by id.
    const std::unordered_map<int, MapObjectData*>& visibleObjects() const { return visibleObjects_; }

    /// Arguments of the callback: the record, and the LOD at which the record is shown or hidden.
    void SetObjectActiveStateChangeCallback(Callback<MapObjectData&, int> callback) {
        onActiveStateChange_ = std::move(callback);
    }
    void SetObjectScaleChangeCallback(Callback<MapObjectData&> callback) { onObjectScaleChange_ = std::move(callback); }
    /// Sets both callbacks to functions of `view`.
    template <class View>
    void ReportTo(View& view) {
        SetObjectActiveStateChangeCallback(Bind(&view, &View::OnObjectActiveStateChange));
        SetObjectScaleChangeCallback(Bind(&view, &View::OnObjectScaleChange));
    }

    virtual void SetObjectActive(MapObjectData& objectData, bool active, int lod) {
        SetObjectActiveFromAction(objectData, active, lod);
    }
    /// Activates or deactivates the record at the current LOD. Does nothing if the id is unknown.
    void SetObjectActive(int objectID, bool active);
    /// Activates or deactivates the record now. If the state has changed, notifies the view and returns true.
    bool SetObjectActiveFromAction(MapObjectData& objectData, bool active, int lod);
    /// Like `SetObjectActiveFromAction`, but does not notify the view.
    bool SetObjectActiveImpl(MapObjectData& objectData, bool newActiveState);

    void OnDestroy() override;

protected:
    /// Returns false if the layer has a record with the same id.
    bool AddRecord(const std::shared_ptr<MapObjectData>& record);
    /// Removes a record from the layer and destroys it.
    void Discard(MapObjectData& record);
    /// Removes a record from the map. Called if the record was created for this layer, but could not be added.
    void DiscardRejected(const MapObjectData& record);
    void Rescale(MapObjectData& record, Vector3 scale);
    void Reserve(size_t objectCount) { objects_.reserve(objectCount); }

    Callback<MapObjectData&, int> onActiveStateChange_;

private:
    struct Entry {
        std::shared_ptr<MapObjectData> record;
        /// Increases with each new record. `GetAllObjects` sorts by this number.
        uint64_t rank;
    };

    std::unordered_map<int, Entry> objects_;
    std::unordered_map<int, MapObjectData*> visibleObjects_;
    uint64_t addedCount_ = 0;
    Callback<MapObjectData&> onObjectScaleChange_;
};

}  // namespace Qelt::Map
