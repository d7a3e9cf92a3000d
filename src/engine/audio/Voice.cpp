#include "engine/audio/Voice.h"

#include <AL/al.h>

#include <stdexcept>

namespace {

/// About 0.2 seconds of stereo.
constexpr size_t kSamplesPerBuffer = 16384;

ALint Query(ALuint source, ALenum property) {
    ALint value = 0;
    alGetSourcei(source, property, &value);
    return value;
}

}  // namespace

Voice::Voice(VorbisStream stream, const Playback& playback) : stream_(std::move(stream)) {
    alGenSources(1, &source_);
    if (!alIsSource(source_)) throw std::runtime_error("too many sounds at once");
    alGenBuffers(buffers_.size(), buffers_.data());
    emptyBuffers_.assign(buffers_.begin(), buffers_.end());
    Adjust(playback);
}

Voice::~Voice() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(buffers_.size(), buffers_.data());
}

void Voice::Adjust(const Playback& playback) {
    playback_ = playback;
    alSourcef(source_, AL_GAIN, playback.gain);
    alSourcef(source_, AL_PITCH, playback.pitch);
    if (playback.paused) alSourcePause(source_);
}

bool Voice::Feed() {
    if (playback_.paused) return true;
    // Query the state first. If the source stops after that, the next call restarts it, because a restart in this call
    // could repeat buffers that have already been played.
    const bool running = Query(source_, AL_SOURCE_STATE) == AL_PLAYING;
    ReclaimPlayedBuffers();
    while (!emptyBuffers_.empty() && Fill(emptyBuffers_.back())) {
        alSourceQueueBuffers(source_, 1, &emptyBuffers_.back());
        emptyBuffers_.pop_back();
    }
    if (emptyBuffers_.size() == buffers_.size()) return false;
    if (!running) alSourcePlay(source_);
    return true;
}

void Voice::ReclaimPlayedBuffers() {
    for (ALint played = Query(source_, AL_BUFFERS_PROCESSED); played > 0; --played) {
        alSourceUnqueueBuffers(source_, 1, &emptyBuffers_.emplace_back());
    }
}

bool Voice::Fill(Buffer buffer) {
    std::array<int16_t, kSamplesPerBuffer> samples;
    size_t count = stream_.Read(samples);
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
