#pragma once

#include <string>
#include <unordered_map>

#include "engine/audio/SoundClip.h"

/// Sound clips by asset path, each loaded once.
class ClipCache {
public:
    /// Empty when the clip cannot be loaded; the next call tries again.
    Ref<SoundClip> Get(const std::string& path);

private:
    std::unordered_map<std::string, Ref<SoundClip>> clips_;
};
