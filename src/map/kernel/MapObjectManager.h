#pragma once

#include <unordered_map>
#include <vector>

#include "map/kernel/BaseObject.h"

namespace Qelt::Map {

/// A map's objects by id. A destroyed one is not found any more, and ends at the next `Update`.
class MapObjectManager {
public:
    /// Takes the place of another with the same id.
    void AddObject(std::shared_ptr<BaseObject> obj);
    /// Removes whichever object has the id of `obj`.
    void RemoveObject(const BaseObject& obj) { allObjects_.erase(obj.id()); }
    BaseObject* FindObject(int id) const;
    size_t Count() const { return allObjects_.size(); }
    void Reserve(size_t objectCount) { allObjects_.reserve(objectCount); }

    void DestroyObject(BaseObject* obj);
    void DestroyObject(int objectID) { DestroyObject(FindObject(objectID)); }

    /// Ends the destroyed objects in their order, and those that they destroy in turn.
    void Update();
    void OnDestroy();

private:
    std::unordered_map<int, std::shared_ptr<BaseObject>> allObjects_;
    std::vector<std::shared_ptr<BaseObject>> destroyedObjects_;
};

}  // namespace Qelt::Map
