#pragma once

#include <array>
#include <vector>

#include "engine/audio/Playback.h"
#include "engine/audio/VorbisStream.h"

/// A playing sound, decoded shortly before it is heard. The device's OpenAL context must be current as long as the
/// voice exists.
class Voice {
public:
    /// Throws if the device cannot play more voices.
    Voice(VorbisStream stream, const Playback& playback);
    Voice(const Voice&) = delete;
    ~Voice();

    void Adjust(const Playback& playback);
    /// Starts the sound or decodes the next part of it. Call it several times a second. Returns false when the sound
    /// has finished.
    bool Feed();

private:
    using Buffer = unsigned;

    /// Removes the oldest buffers from the source's queue.
    void Reclaim(size_t count);
    /// Fills the empty buffers first and queues them in one call, so that the source cannot stop between them.
    void QueueNextPart();
    bool Fill(Buffer buffer);

    VorbisStream stream_;
    Playback playback_;
    unsigned source_ = 0;
    std::array<Buffer, 4> buffers_{};
    std::vector<Buffer> emptyBuffers_;
};
