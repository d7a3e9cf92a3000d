#pragma once

#include "core/resources/ObjectPool.h"
#include "core/resources/ResourceMgr.h"
#include "core/tasks/CoroutineMgr.h"

namespace Qelt {

/// Loaded objects that their users gave back, kept by path to be used again. After `Clear` it must not be used.
class ResourceCache {
public:
    explicit ResourceCache(int capacity);

    /// A parked object, or else a newly loaded one.
    template <class T>
    Ref<T> Load(const std::string& path) {
        const Ref<T> parked = pool_.Get(path).template As<T>();
        return parked ? parked : ResourceMgr::LoadResource<T>(path);
    }

    /// Never calls back inside this call.
    template <class T>
    void LoadAsync(const std::string& path, Callback<Ref<T>> onOver) {
        if (const Ref<T> parked = pool_.Get(path).template As<T>()) {
            CoroutineMgr::DelayCall(kHandOverSeconds, [onOver, parked] { onOver(parked); });
        } else {
            ResourceMgr::LoadResourceAsync<T>(path, std::move(onOver));
        }
    }

    /// Parks the object, which stays active. False, and the object is untouched, if the pool refuses it.
    bool Unload(const std::string& path, Ref<Object> obj);
    /// Destroys all that is parked.
    void Clear();

private:
    static constexpr float kHandOverSeconds = 0.01f;

    ObjectPool pool_;
    Ref<SceneObject> root_;
};

}  // namespace Qelt
