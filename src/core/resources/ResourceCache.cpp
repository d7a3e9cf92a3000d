/*
 * Parks objects by path and gathers the scene objects among them under one lasting root.
 */
#include "core/resources/ResourceCache.h"

#include "engine/scene/Scenes.h"

namespace Qelt {

ResourceCache::ResourceCache(int capacity) : pool_(capacity), root_(Scenes::CreateLasting("ResourceCache")) {}

bool ResourceCache::Unload(const std::string& path, Ref<Object> obj) {
    if (!pool_.Add(path, obj)) return false;
    // Runs only after the pool has accepted the object, so a rejected one keeps its parent.
    if (const auto object = obj.As<SceneObject>()) object->SetParent(root_, Keep::World);
    return true;
}

void ResourceCache::Clear() {
    for (const Ref<Object>& parked : pool_.Clear()) Destroy(parked);
    Destroy(root_);
}

}  // namespace Qelt
