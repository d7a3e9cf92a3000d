#include "map/models/GameObjectPool.h"

#include "engine/scene/Templates.h"
#include "map/geometry/Numbers.h"
#include "map/kernel/ObjectPool.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

class ObjectShelf {
public:
    enum class Parent { Kept, Left };

    ObjectShelf(std::function<Ref<SceneObject>()> create, Parent parent, Ref<SceneObject> master = {})
        : free_(0, std::move(create)), parent_(parent), master_(master) {}
    ObjectShelf(const ObjectShelf&) = delete;

    ~ObjectShelf() {
        free_.Clear(Utils::DestroyGameObject);
        Utils::DestroyGameObject(master_);
    }

    bool IsEmpty() const { return free_.Count() == 0; }
    /// A copy of a master has its size.
    Ref<SceneObject> Take() {
        const Ref<SceneObject> object = free_.Require();
        if (object && master_) object->SetLocalScale(master_->LocalScale());
        return object;
    }

    void Put(SceneObject& object) {
        object.SetActive(false);
        if (parent_ == Parent::Left) object.SetParent(nullptr);
        free_.Release(object);
    }

private:
    ObjectPool<Ref<SceneObject>> free_;
    Parent parent_;
    Ref<SceneObject> master_;
};

PooledObject& PooledObject::operator=(PooledObject&& other) noexcept {
    Release();
    object_ = std::exchange(other.object_, nullptr);
    shelf_ = std::move(other.shelf_);
    return *this;
}

void PooledObject::Release() {
    const Ref<SceneObject> object = std::exchange(object_, nullptr);
    if (!object) return;
    if (const std::shared_ptr<ObjectShelf> shelf = shelf_.lock()) {
        shelf->Put(*object);
    } else {
        Utils::DestroyGameObject(object);
    }
}

PooledObject GameObjectPool::Require(const std::string& path, const Placement& placement) {
    const std::shared_ptr<ObjectShelf> shelf = ShelfOf(path);
    const Ref<SceneObject> object = shelf->Take();
    if (object) {
        placement.ApplyTo(*object);
        object->SetActive(true);
    }
    return {object, shelf};
}

void GameObjectPool::Release(const std::string& path, Ref<SceneObject> model) {
    if (model) ShelfOf(path)->Put(*model);
}

bool GameObjectPool::HasCache(const std::string& prefabPath) const {
    return shelves_.contains(prefabPath) && !shelves_.at(prefabPath)->IsEmpty();
}

const std::shared_ptr<ObjectShelf>& GameObjectPool::ShelfOf(const std::string& path) {
    std::shared_ptr<ObjectShelf>& shelf = shelves_[path];
    if (!shelf) shelf = std::make_shared<ObjectShelf>(std::bind_front(create_, path), ObjectShelf::Parent::Left);
    return shelf;
}

PooledObject OptimizedGameObjectPool::Require(int modelTemplateID, int lod) {
    std::shared_ptr<ObjectShelf>& shelf = shelves_[MakeKeyHelper(modelTemplateID, lod)];
    if (!shelf) {
        const Ref<SceneObject> master = create_(modelTemplateID, lod);
        if (master) {
            master->SetActive(false);
            master->SetParent(parent_);
        }
        const auto copy = [master] { return master ? Templates::Copy(*master, master->Parent()) : nullptr; };
        shelf = std::make_shared<ObjectShelf>(copy, ObjectShelf::Parent::Kept, master);
    }
    PooledObject object(shelf->Take(), shelf);
    if (object) object->SetActive(true);
    return object;
}

int64_t OptimizedGameObjectPool::MakeKeyHelper(int modelTemplateID, int lod) {
    return Utils::MakeInt64Key(modelTemplateID, lod);
}

}  // namespace Qelt::Map
