#pragma once

#include "core/resources/ObjectPool.h"
#include "core/resources/ResourceMgr.h"
#include "core/tasks/CoroutineMgr.h"

namespace Qelt {

/// Caches loaded objects by path for reuse. Must not be used after `Clear`.
class ResourceCache {
public:
    explicit ResourceCache(int capacity);

    /// Returns a cached object, or loads a new one.
    template <class T>
    Ref<T> Load(const std::string& path) {
        const Ref<T> parked = pool_.Get(path).template As<T>();
        return parked ? parked : ResourceMgr::LoadResource<T>(path);
    }

    /// Calls `onOver` after this function has returned. Does not call `onOver` if `path` is empty.
    template <class T>
    void LoadAsync(const std::string& path, Callback<Ref<T>> onOver) {
        if (const Ref<T> parked = pool_.Get(path).template As<T>()) {
            CoroutineMgr::DelayCall(kHandOverSeconds, [onOver, parked] { onOver(parked); });
        } else {
            ResourceMgr::LoadResourceAsync<T>(path, std::move(onOver));
        }
    }

    /// Caches the object without deactivating it. Returns false if the pool rejects the object.
    bool Unload(const std::string& path, Ref<Object> obj);
    /// Destroys all cached objects.
    void Clear();

private:
    static constexpr float kHandOverSeconds = 0.01f;

    ObjectPool pool_;
    Ref<SceneObject> root_;
};

}  // namespace Qelt
