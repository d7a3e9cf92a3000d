#pragma once

#include <array>
#include <vector>

#include "engine/audio/Playback.h"
#include "engine/audio/VorbisStream.h"

/// One sound on its way to the device, decoded a little ahead of what is heard. The device's context must be current
/// for as long as the voice lives.
class Voice {
public:
    /// Throws when the device has no room for another voice.
    Voice(VorbisStream stream, const Playback& playback);
    Voice(const Voice&) = delete;
    ~Voice();

    void Adjust(const Playback& playback);
    /// Starts the sound or keeps it going, and must be called several times a second. False once it is over.
    bool Feed();

private:
    using Buffer = unsigned;

    void TakeBackPlayedBuffers();
    bool Fill(Buffer buffer);

    VorbisStream stream_;
    Playback playback_;
    unsigned source_ = 0;
    std::array<Buffer, 4> buffers_{};
    std::vector<Buffer> emptyBuffers_;
};
