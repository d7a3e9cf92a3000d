#pragma once

#include <unordered_map>

#include "engine/object/Callback.h"
#include "map/layers/MapLayerData.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// The data of a layer that holds records and switches them on and off. Where they lie is the derived class's matter.
class ObjectTable : public MapLayerData {
public:
    using MapLayerData::MapLayerData;

    /// True while the file's records are added, which stay inactive until the first update.
    bool isLoading = false;

    bool Contains(int objectID) const override { return objects_.contains(objectID); }
    int objectCount() const { return static_cast<int>(objects_.size()); }
    MapObjectData* GetObjectData(int objectID) const;
    /// In the order in which the records came.
    std::vector<MapObjectData*> objects() const;
    /// Appends the records in the order in which they came.
    void GetAllObjects(std::vector<MapObjectData*>& objects) const;
    /// The active records.
    const std::unordered_map<int, MapObjectData*>& visibleObjects() const { return visibleObjects_; }

    /// `callback` gets the LOD at which the object is to be shown.
    void SetObjectActiveStateChangeCallback(Callback<MapObjectData&, int> callback) {
        onActiveStateChange_ = std::move(callback);
    }
    void SetObjectScaleChangeCallback(Callback<MapObjectData&> callback) { onObjectScaleChange_ = std::move(callback); }
    /// Makes the view hear of changes of the records' state and scale.
    template <class View>
    void ReportTo(View& view) {
        SetObjectActiveStateChangeCallback(Bind(&view, &View::OnObjectActiveStateChange));
        SetObjectScaleChangeCallback(Bind(&view, &View::OnObjectScaleChange));
    }

    virtual void SetObjectActive(MapObjectData& objectData, bool active, int lod) {
        SetObjectActiveFromAction(objectData, active, lod);
    }
    /// Switches the record at the current LOD. An unknown id is ignored.
    void SetObjectActive(int objectID, bool active);
    /// Switches the record at once. True, and the view is told, if that is a change.
    bool SetObjectActiveFromAction(MapObjectData& objectData, bool active, int lod);
    /// Switches the record without telling the view. True if that is a change.
    bool SetObjectActiveImpl(MapObjectData& objectData, bool newActiveState);

    /// Destroys the layer's records.
    void OnDestroy() override;

protected:
    /// False if the table has that id already.
    bool Enter(const std::shared_ptr<MapObjectData>& record);
    /// Takes one of the layer's records out and destroys it.
    void Discard(MapObjectData& record);
    /// Takes a record that was made for this layer, and refused, out of the map again.
    void Disown(const MapObjectData& record);
    void Rescale(MapObjectData& record, Vector3 scale);
    void Reserve(size_t objectCount) { objects_.reserve(objectCount); }

private:
    struct Entry {
        std::shared_ptr<MapObjectData> record;
        /// Rises from record to record. An ordered table would double the cost of a hundred thousand records.
        uint64_t rank;
    };

    std::unordered_map<int, Entry> objects_;
    std::unordered_map<int, MapObjectData*> visibleObjects_;
    uint64_t enteredCount_ = 0;
    Callback<MapObjectData&, int> onActiveStateChange_;
    Callback<MapObjectData&> onObjectScaleChange_;
};

}  // namespace Qelt::Map
