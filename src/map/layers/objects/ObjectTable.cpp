/*
 * Owns the records of a layer by id and keeps a second map of the active ones.
 * `SetObjectActiveImpl` changes a record's state and updates that map, and
 * `SetObjectActiveFromAction` also notifies the view, but only if the state has changed. The
 * second map holds plain pointers, so an entry must not outlive its record in `objects_`.
 */
#include "map/layers/objects/ObjectTable.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

MapObjectData* ObjectTable::GetObjectData(int objectID) const {
    const auto found = objects_.find(objectID);
    return found == objects_.end() ? nullptr : found->second.record.get();
}

std::vector<MapObjectData*> ObjectTable::objects() const {
    std::vector<MapObjectData*> all;
    GetAllObjects(all);
    return all;
}

void ObjectTable::GetAllObjects(std::vector<MapObjectData*>& objects) const {
    std::vector<const Entry*> entries;
    for (const auto& [id, entry] : objects_) entries.push_back(&entry);
    std::ranges::sort(entries, {}, &Entry::rank);
    for (const Entry* entry : entries) objects.push_back(entry->record.get());
}

void ObjectTable::SetObjectActive(int objectID, bool active) {
    if (MapObjectData* record = GetObjectData(objectID)) SetObjectActive(*record, active, currentLOD());
}

bool ObjectTable::SetObjectActiveFromAction(MapObjectData& objectData, bool active, int lod) {
    if (!SetObjectActiveImpl(objectData, active)) return false;
    // Do not use `objectData` after this call, because a listener may remove the record.
    onActiveStateChange_(objectData, lod);
    return true;
}

bool ObjectTable::SetObjectActiveImpl(MapObjectData& objectData, bool newActiveState) {
    // A listener may have removed the record before this call.
    if (objectData.HasObjectFlag(kObjectDestroyed) || !objectData.SetObjActive(newActiveState)) return false;
    if (newActiveState) {
        visibleObjects_[objectData.id()] = &objectData;
    } else {
        visibleObjects_.erase(objectData.id());
    }
    return true;
}

bool ObjectTable::AddRecord(const std::shared_ptr<MapObjectData>& record) {
    // A rejected record also uses up a rank. If the ids 7, 7 and 3 are added, the first 7 gets
    // rank 0, the second is rejected, and 3 gets rank 2. The gap does not affect the order.
    if (!objects_.try_emplace(record->id(), Entry{record, addedCount_++}).second) return false;
    Map::Current().GetOrCreateModelTemplate(record->id(), record->GetAssetPath(0));
    // Enter a record that is already active here, because activating it later would count as no
    // change.
    if (record->IsObjActive()) visibleObjects_[record->id()] = record.get();
    return true;
}

void ObjectTable::Discard(MapObjectData& record) {
    Map::Current().DestroyObject(&record);
    Map::Current().data().modelTemplateManager().ForgetObject(record.id());
    visibleObjects_.erase(record.id());
    // Must be the last step, because it may release the last reference to `record`, whose id the
    // steps above read.
    objects_.erase(record.id());
}

void ObjectTable::DiscardRejected(const MapObjectData& record) {
    Map::Current().RemoveObject(record);
    // `record` may have replaced a record of this layer in the map's table, because both have the same id. Add the
    // layer's record to the map's table again.
    if (MapObjectData* own = GetObjectData(record.id())) Map::Current().AddObject(Share(*own));
}

void ObjectTable::Rescale(MapObjectData& record, Vector3 scale) {
    record.SetScale(scale);
    onObjectScaleChange_(record);
}

void ObjectTable::OnDestroy() {
    visibleObjects_.clear();
    // Empty the table before the loop, so that code that runs during `DestroyObject` cannot
    // invalidate the iteration. The temporary map keeps the records alive until the loop ends.
    for (const auto& [id, entry] : std::exchange(objects_, {})) Map::Current().DestroyObject(entry.record.get());
}

}  // namespace Qelt::Map
