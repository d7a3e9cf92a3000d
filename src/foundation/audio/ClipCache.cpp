/*
 * Hands out sound clips by path, and loads a clip again if the reference in the map has become
 * empty.
 */
#include "foundation/audio/ClipCache.h"

#include "core/resources/ResourceMgr.h"

Ref<SoundClip> ClipCache::Get(const std::string& path) {
    if (const auto known = clips_.find(path); known != clips_.end() && known->second) return known->second;
    const Ref<SoundClip> clip = Qelt::ResourceMgr::LoadResource<SoundClip>(path);
    if (clip) clips_[path] = clip;
    return clip;
}
