#pragma once

#include <string>
#include <unordered_map>

#include "engine/audio/SoundClip.h"

/// A cache of sound clips by asset path.
class ClipCache {
public:
    /// Loads the clip or returns the cached one. Returns an empty reference if loading fails; the next call tries
    /// again.
    Ref<SoundClip> Get(const std::string& path);

private:
    std::unordered_map<std::string, Ref<SoundClip>> clips_;
};
