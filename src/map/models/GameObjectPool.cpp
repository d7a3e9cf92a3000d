/*
 * Keeps deactivated scene objects for reuse, in one free list for each key. `Require` takes an
 * object from its list, or has one created, and hands it out in a `PooledObject`, which later puts
 * it back. The pools hold their lists by shared pointers and the handles refer to them by weak
 * ones. Clearing a pool therefore leaves the objects in use alone, and a handle that finds its
 * list gone destroys its object instead.
 */
#include "map/models/GameObjectPool.h"

#include "engine/scene/Templates.h"
#include "map/geometry/Numbers.h"
#include "map/kernel/ObjectPool.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

class FreeObjectList {
public:
    /// Whether an unused object keeps its parent.
    enum class Parent { Kept, Removed };

    FreeObjectList(std::function<Ref<SceneObject>()> create, Parent parent, Ref<SceneObject> master = {})
        : free_(0, std::move(create)), parent_(parent), master_(master) {}
    FreeObjectList(const FreeObjectList&) = delete;

    ~FreeObjectList() {
        free_.Clear(Utils::DestroyGameObject);
        Utils::DestroyGameObject(master_);
    }

    bool IsEmpty() const { return free_.Count() == 0; }
    /// Returns an unused object or creates one. If the objects are copies of a master object, resets the scale to the
    /// master's scale.
    Ref<SceneObject> Take() {
        const Ref<SceneObject> object = free_.Require();
        // A copy comes back with the scale that its last user gave it. Lists without a master skip
        // this, and `GameObjectPool::Require` applies a placement instead.
        if (object && master_) object->SetLocalScale(master_->LocalScale());
        return object;
    }

    void Put(SceneObject& object) {
        object.SetActive(false);
        if (parent_ == Parent::Removed) object.SetParent(nullptr);
        free_.Release(object);
    }

private:
    ObjectPool<Ref<SceneObject>> free_;
    Parent parent_;
    Ref<SceneObject> master_;
};

// Gives back the object held so far before taking over the other one. The move constructor also
// calls this, with a handle that is still empty, so `Release` does nothing then.
PooledObject& PooledObject::operator=(PooledObject&& other) noexcept {
    Release();
    object_ = std::exchange(other.object_, nullptr);
    freeList_ = std::move(other.freeList_);
    return *this;
}

void PooledObject::Release() {
    // Empties the handle first, so a second call or the destructor does not return the object
    // twice.
    const Ref<SceneObject> object = std::exchange(object_, nullptr);
    if (!object) return;
    // The locked pointer keeps the list alive during `Put`, even if deactivating the object clears
    // the pool.
    if (const std::shared_ptr<FreeObjectList> freeList = freeList_.lock()) {
        freeList->Put(*object);
    } else {
        Utils::DestroyGameObject(object);
    }
}

PooledObject GameObjectPool::Require(const std::string& path, const Placement& placement) {
    // A copy of the pointer, not a reference into the map, because creating or activating the
    // object may clear the pool.
    const std::shared_ptr<FreeObjectList> freeList = FreeListOf(path);
    const Ref<SceneObject> object = freeList->Take();
    if (object) {
        placement.ApplyTo(*object);
        object->SetActive(true);
    }
    return {object, freeList};
}

void GameObjectPool::Release(const std::string& path, Ref<SceneObject> model) {
    if (model) FreeListOf(path)->Put(*model);
}

bool GameObjectPool::HasCache(const std::string& prefabPath) const {
    // Looks into the map directly, because `FreeListOf` would add a list for an unknown path.
    return freeLists_.contains(prefabPath) && !freeLists_.at(prefabPath)->IsEmpty();
}

const std::shared_ptr<FreeObjectList>& GameObjectPool::FreeListOf(const std::string& path) {
    std::shared_ptr<FreeObjectList>& freeList = freeLists_[path];
    if (!freeList)
        freeList = std::make_shared<FreeObjectList>(std::bind_front(create_, path), FreeObjectList::Parent::Removed);
    return freeList;
}

PooledObject OptimizedGameObjectPool::Require(int modelTemplateID, int lod) {
    const int64_t key = MakeKeyHelper(modelTemplateID, lod);
    // Leaves an empty entry in the map while the master is created. If the entry is missing or
    // filled afterwards, the pool was changed in the meantime.
    std::shared_ptr<FreeObjectList> freeList = freeLists_[key];
    if (!freeList) {
        const Ref<SceneObject> master = create_(modelTemplateID, lod);
        if (master) {
            master->SetActive(false);
            master->SetParent(parent_);
        }
        // A null master gets a list too, so later calls return empty handles without calling
        // `create_` again until the pool is cleared.
        const auto copy = [master] { return master ? Templates::Copy(*master, master->Parent()) : nullptr; };
        freeList = std::make_shared<FreeObjectList>(copy, FreeObjectList::Parent::Kept, master);
        // A component of the master may have cleared the pool. Then the master may be outdated, so do not add its list.
        if (const auto entry = freeLists_.find(key); entry != freeLists_.end() && !entry->second)
            entry->second = freeList;
    }
    // A list that was not added to the map ends with this call and destroys its master. The
    // returned handle then destroys its copy on release.
    PooledObject object(freeList->Take(), freeList);
    if (object) object->SetActive(true);
    return object;
}

int64_t OptimizedGameObjectPool::MakeKeyHelper(int modelTemplateID, int lod) {
    return Utils::MakeInt64Key(modelTemplateID, lod);
}

}  // namespace Qelt::Map
