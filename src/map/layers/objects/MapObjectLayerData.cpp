/*
 * Adds, removes, moves and activates a layer's records. Each operation pairs the change in the
 * table with a hook, through which a derived class can keep its own index in step. Transform
 * changes end with a broadcast that views listen to. Activation goes straight to the table or
 * through a queued frame action, and scaling by camera height takes its factor from
 * `scaleUpdater_`.
 */
#include "map/layers/objects/MapObjectLayerData.h"

#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/objects/FrameActionSetObjectActive.h"

namespace Qelt::Map {

// Needs a current map, because the queue is requested even while `useFrameAction_` is false. A
// derived class can therefore set the flag later.
MapObjectLayerData::MapObjectLayerData(LayerSetup setup, ModelLODGroupManager groupManager,
                                       std::vector<Ref<KeepScaleConfig>> scaleConfigs)
    : ObjectTable(std::move(setup)),
      scaleUpdater_(std::move(scaleConfigs)),
      groupManager_(std::move(groupManager)),
      frameActionQueueIndex_(Map::Current().AddFrameActionQueue(MapDef::MAP_TERRAIN_TILE_QUEUE)) {}

bool MapObjectLayerData::AddObjectData(const std::shared_ptr<MapObjectData>& data) {
    // The order matters: a record that the layer cannot hold never enters the table, and the hook
    // runs only for a stored record.
    if (!IsAbleToAdd(*data) || !AddRecord(data)) return false;
    OnAddObjectData(*data);
    return true;
}

bool MapObjectLayerData::AddOrDiscard(const std::shared_ptr<MapObjectData>& data) {
    if (AddObjectData(data)) return true;
    DiscardRejected(*data);
    return false;
}

bool MapObjectLayerData::RemoveObjectData(int objectDataID) {
    MapObjectData* const record = GetObjectData(objectDataID);
    if (!record) return false;
    // The hook comes first because it needs the record intact, for example its position.
    OnRemoveObjectData(*record);
    Discard(*record);
    return true;
}

void MapObjectLayerData::SetObjectActive(MapObjectData& objectData, bool active, int lod) {
    if (!useFrameAction_) return ObjectTable::SetObjectActive(objectData, active, lod);
    Map::Current().AddFrameAction(frameActionQueueIndex_,
                                  std::make_unique<FrameActionSetObjectActive>(*this, objectData.id(), active));
}

void MapObjectLayerData::SetObjectPosition(int objectID, Vector3 newPos) {
    ChangeObject(objectID, [&](MapObjectData& record) {
        record.SetPosition(newPos);
        OnPositionChange(record);
    });
}

void MapObjectLayerData::SetObjectScale(int objectID, Vector3 scale) {
    ChangeObject(objectID, [&](MapObjectData& record) {
        record.SetScale(scale);
        OnScaleChange(record);
    });
}

void MapObjectLayerData::SetObjectRotation(int objectID, Quaternion rotation) {
    ChangeObject(objectID, [&](MapObjectData& record) {
        record.SetRotation(rotation);
        OnRotationChange(record);
    });
}

// Broadcasts last, so that receivers read the new transform and the derived class's hook has
// already run.
void MapObjectLayerData::ChangeObject(int objectID, const std::function<void(MapObjectData&)>& change) {
    MapObjectData* const record = GetObjectData(objectID);
    if (!record) return;
    change(*record);
    Map::Current().BroadcastMessage(GMMapObjectTransformChange(*record, id()));
}

void MapObjectLayerData::SetObjectScale(MapObjectData& record) {
    // A factor of 0 means that there is nothing to apply. Passing it on would flatten the record
    // along z.
    if (const float factor = scaleUpdater_.FactorForNewObjects(); factor != 0) SetScale(record, factor);
}

void MapObjectLayerData::UpdateScale() {
    const float factor = scaleUpdater_.UpdateObjectScaleAtHeight();
    if (factor == 0) return;
    // Inactive records keep their old scale here.
    for (const auto& [id, record] : visibleObjects()) SetScale(*record, factor);
}

MapObjectData* MapObjectLayerData::FindObjectAtPosition(Vector3 /*pos*/) {
    throw std::logic_error("FindObjectAtPosition is not implemented for the layer " + name());
}

// Walks through all records, so the cost grows with the layer. The comparison has a tolerance, and
// the first match wins if several records share a place.
MapObjectData* MapObjectLayerData::FindObjectAtExactSamePosition(Vector3 pos) const {
    const std::vector<MapObjectData*> all = objects();
    const auto found =
        std::ranges::find_if(all, [&](auto* record) { return Utils::Approximately(record->GetPosition(), pos); });
    return found == all.end() ? nullptr : *found;
}

}  // namespace Qelt::Map
