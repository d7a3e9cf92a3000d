/*
 * Streams decoded sound through an OpenAL source with a small ring of buffers. Each Feed takes
 * back the buffers that were heard, refills them from the stream, queues them and starts the
 * source if it is not playing. A buffer is either queued on the source or listed in
 * `emptyBuffers_`, and the sizes of the two groups tell Feed when the sound is over.
 */
#include "engine/audio/Voice.h"

#include <AL/al.h>

#include <stdexcept>

namespace {

/// About 0.2 seconds of stereo sound at 44.1 kHz.
constexpr size_t kSamplesPerBuffer = 16384;

ALint Query(ALuint source, ALenum property) {
    ALint value = 0;
    alGetSourcei(source, property, &value);
    return value;
}

}  // namespace

Voice::Voice(VorbisStream stream, const Playback& playback) : stream_(std::move(stream)) {
    alGenSources(1, &source_);
    // Checked before the buffers are created: the destructor does not run when a constructor
    // throws, so nothing may be left to release here.
    if (!alIsSource(source_)) throw std::runtime_error("too many sounds at once");
    alGenBuffers(buffers_.size(), buffers_.data());
    emptyBuffers_.assign(buffers_.begin(), buffers_.end());
    Adjust(playback);
}

Voice::~Voice() {
    // The source goes first, because OpenAL refuses to delete buffers that are still attached to a
    // source.
    alDeleteSources(1, &source_);
    alDeleteBuffers(buffers_.size(), buffers_.data());
}

void Voice::Adjust(const Playback& playback) {
    playback_ = playback;
    alSourcef(source_, AL_GAIN, playback.gain);
    alSourcef(source_, AL_PITCH, playback.pitch);
    // There is no counterpart for resuming: the next Feed sees that the source is not playing and
    // starts it, which continues from the paused place.
    if (playback.paused) alSourcePause(source_);
}

bool Voice::Feed() {
    if (playback_.paused) return true;
    Reclaim(Query(source_, AL_BUFFERS_PROCESSED));
    const size_t alreadyQueued = buffers_.size() - emptyBuffers_.size();
    QueueNextPart();
    // Read after queueing, so that a source that ran dry during decoding is noticed in this same
    // call.
    const ALint state = Query(source_, AL_SOURCE_STATE);
    // If the source stopped before the new buffers were queued, remove the older buffers: a restart would repeat them.
    if (state == AL_STOPPED) Reclaim(alreadyQueued);
    // Every buffer is empty only when the stream gave nothing more and all queued sound was taken
    // back.
    if (emptyBuffers_.size() == buffers_.size()) return false;
    if (state != AL_PLAYING) alSourcePlay(source_);
    return true;
}

void Voice::Reclaim(size_t count) {
    // The new element at the end of the list receives the name of the unqueued buffer.
    for (; count > 0; --count) alSourceUnqueueBuffers(source_, 1, &emptyBuffers_.emplace_back());
}

void Voice::QueueNextPart() {
    size_t filled = 0;
    while (filled < emptyBuffers_.size() && Fill(emptyBuffers_[filled])) ++filled;
    alSourceQueueBuffers(source_, filled, emptyBuffers_.data());
    emptyBuffers_.erase(emptyBuffers_.begin(), emptyBuffers_.begin() + filled);
}

bool Voice::Fill(Buffer buffer) {
    std::array<int16_t, kSamplesPerBuffer> samples;
    size_t count = stream_.Read(samples);
    // Repeats the clip until the buffer is full, so a very short loop may be rewound several times
    // and has no gap. The check for 0 prevents an endless loop when a rewound stream gives no
    // sound.
    while (count < samples.size() && playback_.loops && stream_.Rewind()) {
        const size_t more = stream_.Read(std::span(samples).subspan(count));
        if (more == 0) break;
        count += more;
    }
    if (count == 0) return false;
    const ALenum format = stream_.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
    alBufferData(buffer, format, samples.data(), count * sizeof(int16_t), stream_.SampleRate());
    return true;
}
