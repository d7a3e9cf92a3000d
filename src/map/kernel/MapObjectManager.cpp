/*
 * Splits destruction into two steps. `DestroyObject` only flags and queues an object, and `Update`
 * later calls its `OnDestroy` and drops it from the map. In between, `Count` still includes the
 * object.
 */
#include "map/kernel/MapObjectManager.h"

#include <utility>

#include "base/Guard.h"

namespace Qelt::Map {

void MapObjectManager::AddObject(std::shared_ptr<BaseObject> obj) {
    const int id = obj->id();
    allObjects_.insert_or_assign(id, std::move(obj));
}

BaseObject* MapObjectManager::FindObject(int id) const {
    const auto found = allObjects_.find(id);
    if (id == 0 || found == allObjects_.end() || found->second->HasObjectFlag(kObjectDestroyed)) return nullptr;
    return found->second.get();
}

void MapObjectManager::DestroyObject(BaseObject* obj) {
    if (!obj || obj->HasObjectFlag(kObjectDestroyed)) return;
    obj->AddObjectFlag(kObjectDestroyed);
    // The queue shares ownership, so the object survives until its `OnDestroy` even if `AddObject`
    // replaces it first.
    destroyedObjects_.push_back(obj->shared_from_this());
}

void MapObjectManager::Update() {
    while (!destroyedObjects_.empty()) {
        // Empties the queue before the loop, because `OnDestroy` may append to it.
        for (const auto& object : std::exchange(destroyedObjects_, {})) {
            Guard([&] { object->OnDestroy(); });
            // Another object may have been added with the same id.
            if (!FindObject(object->id())) RemoveObject(*object);
        }
    }
}

void MapObjectManager::OnDestroy() {
    Update();
    allObjects_.clear();
}

}  // namespace Qelt::Map
