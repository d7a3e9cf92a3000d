#pragma once

#include <string>
#include <unordered_map>

#include "engine/audio/SoundClip.h"

class ClipCache {
public:
    /// Returns the cached clip, or loads it. Returns an empty reference if loading fails; the next call tries again.
    Ref<SoundClip> Get(const std::string& path);

private:
    std::unordered_map<std::string, Ref<SoundClip>> clips_;
};
