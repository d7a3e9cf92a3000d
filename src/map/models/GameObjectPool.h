#pragma once

#include <functional>
#include <memory>
#include <unordered_map>

#include "engine/scene/SceneObject.h"
#include "map/models/Placement.h"

namespace Qelt::Map {

/// The unused objects of a pool that are copies of the same prefab.
class FreeObjectList;

/// A scene object from a pool. The destructor deactivates the object and returns it to the pool, or destroys it if the
/// pool has been cleared.
class PooledObject {
public:
    PooledObject() = default;
    PooledObject(Ref<SceneObject> object, std::weak_ptr<FreeObjectList> freeList)
        : object_(object), freeList_(std::move(freeList)) {}
    PooledObject(PooledObject&& other) noexcept { *this = std::move(other); }
    PooledObject& operator=(PooledObject&& other) noexcept;
    ~PooledObject() { Release(); }

    Ref<SceneObject> Get() const { return object_; }
    explicit operator bool() const { return static_cast<bool>(object_); }
    SceneObject* operator->() const { return &*object_; }
    SceneObject& operator*() const { return *object_; }

    /// Does the same as the destructor.
    void Release();
    /// Returns the object and transfers its ownership to the caller. The handle no longer returns the object to the
    /// pool.
    Ref<SceneObject> Detach() { return std::exchange(object_, nullptr); }

private:
    Ref<SceneObject> object_;
    std::weak_ptr<FreeObjectList> freeList_;
};

/// Pools scene objects by the path of their prefab. The object that was returned last is reused first.
class GameObjectPool {
public:
    using Creator = std::function<Ref<SceneObject>(const std::string& path)>;

    explicit GameObjectPool(Creator create) : create_(std::move(create)) {}

    /// The returned object is active and has no parent.
    PooledObject Require(const std::string& path, const Placement& placement = {});
    /// Adds an object to the pool. The object need not come from the pool.
    void Release(const std::string& path, Ref<SceneObject> model);
    bool HasCache(const std::string& prefabPath) const;

    /// Destroys the unused objects.
    void Clear() { freeLists_.clear(); }
    void Clear(const std::string& prefabPath) { freeLists_.erase(prefabPath); }
    void OnDestroy() { Clear(); }

private:
    const std::shared_ptr<FreeObjectList>& FreeListOf(const std::string& path);

    Creator create_;
    std::unordered_map<std::string, std::shared_ptr<FreeObjectList>> freeLists_;
};

/// Pools scene objects by template and LOD. For each combination, the pool creates an inactive master object and
/// returns copies of the master. Unused copies keep their parent.
class OptimizedGameObjectPool {
public:
    using Creator = std::function<Ref<SceneObject>(int modelTemplateID, int lod)>;

    OptimizedGameObjectPool(Creator createModel, Ref<SceneObject> parent)
        : create_(std::move(createModel)), parent_(parent) {}

    /// The returned object is active and has the scale of its template, but an arbitrary position and rotation. Returns
    /// an empty handle if no master can be created.
    PooledObject Require(int modelTemplateID, int lod);
    /// Destroys the master objects and the unused copies.
    void Clear() { freeLists_.clear(); }
    void OnDestroy() { Clear(); }

    static int64_t MakeKeyHelper(int modelTemplateID, int lod);

private:
    Creator create_;
    Ref<SceneObject> parent_;
    std::unordered_map<int64_t, std::shared_ptr<FreeObjectList>> freeLists_;
};

}  // namespace Qelt::Map
