#pragma once

#include <unordered_map>
#include <vector>

#include "map/kernel/BaseObject.h"

namespace Qelt::Map {

/// The map's objects by id. `FindObject` does not return destroyed objects. Their `OnDestroy` is called by the next
/// `Update`.
class MapObjectManager {
public:
    /// Replaces an object with the same id.
    void AddObject(std::shared_ptr<BaseObject> obj);
    /// Removes the object with the same id as `obj`, even if it is a different object.
    void RemoveObject(const BaseObject& obj) { allObjects_.erase(obj.id()); }
    BaseObject* FindObject(int id) const;
    size_t Count() const { return allObjects_.size(); }
    void Reserve(size_t objectCount) { allObjects_.reserve(objectCount); }

    void DestroyObject(BaseObject* obj);
    void DestroyObject(int objectID) { DestroyObject(FindObject(objectID)); }

    /// Calls `OnDestroy` of all destroyed objects, in the order in which they were destroyed, and removes the objects.
    /// These calls may destroy further objects, which are also removed.
    void Update();
    void OnDestroy();

private:
    std::unordered_map<int, std::shared_ptr<BaseObject>> allObjects_;
    std::vector<std::shared_ptr<BaseObject>> destroyedObjects_;
};

}  // namespace Qelt::Map
