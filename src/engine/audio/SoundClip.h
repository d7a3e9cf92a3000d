#pragma once

#include "base/SharedBytes.h"
#include "engine/object/Asset.h"

/// A sound or a piece of music in the Ogg Vorbis format. It stays compressed in memory and is decoded while it plays.
class SoundClip final : public Asset {
public:
    SoundClip(SharedBytes file, float seconds) : file_(std::move(file)), seconds_(seconds) {}

    const SharedBytes& File() const { return file_; }
    float Seconds() const { return seconds_; }

private:
    SharedBytes file_;
    float seconds_;
};
