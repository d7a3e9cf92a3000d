/*
 * Runs the sound device on its own thread and controls it through a queue of commands. Calls on
 * Speakers pick a voice id and queue a lambda; the thread drains the queue, changes its map of
 * voices and then feeds each voice. The voices and both flags are touched only on that thread once
 * it runs, so they need no lock. Closing is a queued command too, which means that commands added
 * earlier are not overtaken by a flag set from outside.
 */
#include "engine/audio/Speakers.h"

#include <AL/alc.h>

#include <chrono>
#include <map>
#include <thread>

#include "base/ActionQueue.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/audio/Voice.h"

namespace {

// Four buffers of stereo sound at 44.1 kHz last about 0.74 seconds at normal pitch, so a voice is
// fed many times before it could run dry.
constexpr std::chrono::milliseconds kFeedingInterval{50};

/// The default sound device with an OpenAL context. The context is current as long as this object exists.
class Device {
public:
    Device() : device_(alcOpenDevice(nullptr)), context_(device_ ? alcCreateContext(device_, nullptr) : nullptr) {
        if (context_) alcMakeContextCurrent(context_);
    }
    Device(const Device&) = delete;
    ~Device() {
        // The order matters: a context must not be current when it is destroyed, and a device can
        // be closed only after its contexts are gone.
        alcMakeContextCurrent(nullptr);
        if (context_) alcDestroyContext(context_);
        if (device_) alcCloseDevice(device_);
    }

    bool Works() const { return context_ != nullptr; }

private:
    ALCdevice* device_;
    ALCcontext* context_;
};

/// Owns the device and the voices. Other threads control them by queued commands.
class SoundThread {
public:
    ~SoundThread() {
        // Only asks the thread to end. The wait happens afterwards, when `thread_` is destroyed
        // and joins before the members that it uses go away.
        commands_.Add([this] { closing_ = true; });
    }

    void Play(Speakers::VoiceId id, SharedBytes file, const Playback& playback, double startSeconds) {
        // Captures copies, because the command runs after the caller has returned. Opening and
        // seeking therefore cost the sound thread time and not the caller.
        commands_.Add([=, this] {
            if (!hasDevice_) return;
            VorbisStream stream = std::move(*VorbisStream::Open(file));
            if (startSeconds <= 0 || stream.Seek(startSeconds)) voices_.try_emplace(id, std::move(stream), playback);
        });
    }

    void Adjust(Speakers::VoiceId id, const Playback& playback) {
        commands_.Add([=, this] {
            // The voice may have finished and been erased before this command runs, so a missing
            // id is normal.
            if (const auto voice = voices_.find(id); voice != voices_.end()) voice->second.Adjust(playback);
        });
    }

    void Stop(Speakers::VoiceId id) {
        commands_.Add([=, this] { voices_.erase(id); });
    }

private:
    void Run() {
        const Device device;
        hasDevice_ = device.Works();
        if (!hasDevice_) Log::Info("No sound device was found; the game stays silent.");
        while (!closing_) {
            // Without voices there is nothing to feed, so the thread sleeps until a command
            // arrives. This is also the case when there is no device, since Play then adds no
            // voice.
            if (voices_.empty())
                commands_.Wait();
            else
                commands_.WaitFor(kFeedingInterval);
            commands_.Drain();
            FeedVoices();
        }
        // Voices delete their OpenAL objects when destroyed, so they must go before `device`
        // leaves this scope and takes the context with it.
        voices_.clear();
    }

    void FeedVoices() {
        for (auto voice = voices_.begin(); voice != voices_.end();) {
            voice = voice->second.Feed() ? std::next(voice) : voices_.erase(voice);
        }
    }

    ActionQueue commands_;
    std::map<Speakers::VoiceId, Voice> voices_;
    bool hasDevice_ = false;
    bool closing_ = false;
    std::jthread thread_{[this] { Guard([this] { Run(); }); }};  // The last member, because the thread uses the others.
};

struct SpeakersState {
    std::unique_ptr<SoundThread> thread;
    Speakers::VoiceId lastVoice = 0;
};

Immortal<SpeakersState> gSpeakers;

}  // namespace

void Speakers::Open() {
    if (!gSpeakers->thread) gSpeakers->thread = std::make_unique<SoundThread>();
}

void Speakers::Close() { gSpeakers->thread.reset(); }

Speakers::VoiceId Speakers::Play(SharedBytes file, const Playback& playback, double startSeconds) {
    // Counts up even while the device is closed, and `lastVoice` outlives the thread, so ids stay
    // unique after closing and reopening.
    const VoiceId voice = ++gSpeakers->lastVoice;
    if (gSpeakers->thread) gSpeakers->thread->Play(voice, std::move(file), playback, startSeconds);
    return voice;
}

void Speakers::Adjust(VoiceId voice, const Playback& playback) {
    if (gSpeakers->thread) gSpeakers->thread->Adjust(voice, playback);
}

void Speakers::Stop(VoiceId voice) {
    if (gSpeakers->thread) gSpeakers->thread->Stop(voice);
}
