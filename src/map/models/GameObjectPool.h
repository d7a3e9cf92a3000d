#pragma once

#include <functional>
#include <memory>
#include <unordered_map>

#include "engine/scene/SceneObject.h"
#include "map/models/Placement.h"

namespace Qelt::Map {

/// The free objects of one key of a pool.
class ObjectShelf;

/// A scene object that is borrowed from a pool. When the handle ends the object is switched off and goes back to where
/// it came from; if the pool has dropped that key meanwhile, it is destroyed.
class PooledObject {
public:
    PooledObject() = default;
    PooledObject(Ref<SceneObject> object, std::weak_ptr<ObjectShelf> shelf)
        : object_(object), shelf_(std::move(shelf)) {}
    PooledObject(PooledObject&& other) noexcept { *this = std::move(other); }
    PooledObject& operator=(PooledObject&& other) noexcept;
    ~PooledObject() { Release(); }

    Ref<SceneObject> Get() const { return object_; }
    explicit operator bool() const { return static_cast<bool>(object_); }
    SceneObject* operator->() const { return &*object_; }
    SceneObject& operator*() const { return *object_; }

    /// Gives the object back now.
    void Release();
    /// Lets go of the object without giving it back.
    Ref<SceneObject> Detach() { return std::exchange(object_, nullptr); }

private:
    Ref<SceneObject> object_;
    std::weak_ptr<ObjectShelf> shelf_;
};

/// Scene objects by the path of their template, for any parent. The one given back last is the first to go out again.
class GameObjectPool {
public:
    using Creator = std::function<Ref<SceneObject>(const std::string& path)>;

    explicit GameObjectPool(Creator create) : create_(std::move(create)) {}

    /// The object is switched on and has no parent.
    PooledObject Require(const std::string& path, const Placement& placement = {});
    /// Takes in an object that was made elsewhere.
    void Release(const std::string& path, Ref<SceneObject> model);
    bool HasCache(const std::string& prefabPath) const;

    /// Destroys the free objects.
    void Clear() { shelves_.clear(); }
    void Clear(const std::string& prefabPath) { shelves_.erase(prefabPath); }
    void OnDestroy() { Clear(); }

private:
    const std::shared_ptr<ObjectShelf>& ShelfOf(const std::string& path);

    Creator create_;
    std::unordered_map<std::string, std::shared_ptr<ObjectShelf>> shelves_;
};

/// Scene objects by template and LOD, copied from one master for each. They stay under one parent, used or not.
class OptimizedGameObjectPool {
public:
    using Creator = std::function<Ref<SceneObject>(int modelTemplateID, int lod)>;

    OptimizedGameObjectPool(Creator createModel, Ref<SceneObject> parent)
        : create_(std::move(createModel)), parent_(parent) {}

    /// The object is switched on and in its template's size, but where its last user left it. Empty where no master
    /// could be made.
    PooledObject Require(int modelTemplateID, int lod);
    /// Destroys the masters and the free objects.
    void Clear() { shelves_.clear(); }
    void OnDestroy() { Clear(); }

    static int64_t MakeKeyHelper(int modelTemplateID, int lod);

private:
    Creator create_;
    Ref<SceneObject> parent_;
    std::unordered_map<int64_t, std::shared_ptr<ObjectShelf>> shelves_;
};

}  // namespace Qelt::Map
