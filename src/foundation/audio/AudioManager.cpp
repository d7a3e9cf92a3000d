/*
 * Plays clips by asset path on a fixed number of pooled audio objects, which WhenCreated makes.
 * Play applies the mode, PlayNormal loads the clip, and TryGetAudioObject moves an object from
 * idle_ to playing_; ReleaseAudioObject moves it back. EachFrame first releases what pendingStop_
 * holds and then marks the sounds that are over, so these stop one frame later. An object in
 * pendingStop_ is also still in playing_.
 */
#include "foundation/audio/AudioManager.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/loop/Time.h"
#include "foundation/audio/AudioMgr.h"

namespace Qelt {
namespace {

// A capacity of 1000 creates 256 objects. Zero or a negative capacity creates none, and then no
// sound can start.
constexpr int kLargestCapacity = 256;

Ref<AudioManager> gAudioManager;

/// True if the player has switched off sound effects.
bool IsSwitchedOff() {
    const Ref<AudioMgr> game = AudioMgr::Instance();
    return game && !game->IsPlaySound();
}

}  // namespace

REGISTER_TYPE(AudioManager);

void AudioManager::Describe(Fields& fields) {
    fields.Field("volumeScaleFactor", &AudioManager::volumeScaleFactor);
    fields.Field("speedScaleFactor", &AudioManager::speedScaleFactor);
    fields.Field("capacity", &AudioManager::capacity);
    fields.Field("enable", &AudioManager::enable);
}

Ref<AudioManager> AudioManager::Instance() { return gAudioManager; }

void AudioManager::UnInitialize() { Destroy(gAudioManager); }

int AudioManager::Play(const std::string& assetPath, float time, float volume, float speed, AudioPlayMode mode,
                       bool is3DAudio, Ref<SceneObject> parent, bool isLoop) {
    if (!enable || IsSwitchedOff() || assetPath.empty()) return kNoPlayId;
    const Pooled playing = FindPlayingAudioObject(assetPath);
    switch (mode) {
        case AudioPlayMode::Normal: break;
        case AudioPlayMode::Unique:
            if (playing) return playing->ID();
            break;
        case AudioPlayMode::Preemptive:
            if (!playing) break;
            // The object keeps its volume, speed, parent and loop setting; the arguments of this
            // call are not applied.
            playing->Restart();
            return playing->ID();
        default: return kNoPlayId;
    }
    return PlayNormal(assetPath, time, volume, speed, is3DAudio, parent ? parent : Ref(&Owner()), isLoop);
}

int AudioManager::PlayPreemptive(const std::string& assetPath, float time, float progress) {
    const Pooled playing = FindPlayingAudioObject(assetPath);
    // With progress 0.5 and a sound of 2 seconds, a call after 1.2 seconds finds 0.6 and restarts
    // it, while a call after 0.8 seconds finds 0.4 and just returns the id. Unique also covers a
    // sound that is not playing, which Play then starts.
    const bool isDue = playing && progress <= playing->Progress();
    return Play(assetPath, time, /*volume=*/1, /*speed=*/1, isDue ? AudioPlayMode::Preemptive : AudioPlayMode::Unique);
}

void AudioManager::Pause(int id) {
    if (const Pooled audio = FindPlayingAudioObject(id)) audio->Pause();
}

void AudioManager::UnPause(int id) {
    if (const Pooled audio = FindPlayingAudioObject(id)) audio->UnPause();
}

void AudioManager::Stop(int id) {
    if (const Pooled audio = FindPlayingAudioObject(id)) ReleaseAudioObject(audio);
}

void AudioManager::WhenCreated() {
    gAudioManager = this;
    for (int id = 0; id < std::min(capacity, kLargestCapacity); ++id) {
        idle_.push_back(std::make_shared<AudioObject>(id, /*sourceId=*/0));
        idle_.back()->gameObject()->SetParent(Owner());
    }
}

void AudioManager::EachFrame() {
    while (!pendingStop_.empty()) ReleaseAudioObject(pendingStop_.front());
    for (const Pooled& audio : playing_) {
        // A looping sound ignores EndTime and is over only when its scene object is gone.
        const bool isOver = !audio->gameObject() || (!audio->LoopTime && audio->EndTime < Time::AwakeSeconds());
        if (isOver) pendingStop_.push_back(audio);
    }
}

void AudioManager::WhenDestroyed() {
    for (const Pooled& audio : idle_) audio->Destroy();
    for (const Pooled& audio : playing_) audio->Destroy();
}

int AudioManager::PlayNormal(const std::string& assetPath, float time, float volume, float speed, bool is3DAudio,
                             Ref<SceneObject> parent, bool isLoop) {
    // The clip comes first, so that a path that cannot be loaded takes no object from the pool.
    const Ref<SoundClip> clip = clips_.Get(assetPath);
    const Pooled audio = clip ? TryGetAudioObject() : nullptr;
    if (!audio) return kNoPlayId;
    audio->gameObject()->SetParent(parent);
    audio->gameObject()->SetLocalPosition({});
    audio->Play(clip, time, volumeScaleFactor * volume, speedScaleFactor * speed, is3DAudio, isLoop);
    audio->AudioAssetPath = assetPath;
    return audio->ID();
}

// If pending sounds were not skipped, Unique would return a sound that ends in the next frame, and
// Preemptive would restart it in vain.
AudioManager::Pooled AudioManager::FindPlayingAudioObject(const std::string& assetPath) const {
    // Skip sounds that were destroyed with their parent, and sounds that `EachFrame` will stop.
    const auto playsOn = [&](const Pooled& audio) {
        return audio->AudioAssetPath == assetPath && audio->gameObject() &&
               std::ranges::count(pendingStop_, audio) == 0;
    };
    const auto found = std::ranges::find_if(playing_, playsOn);
    return found != playing_.end() ? *found : nullptr;
}

AudioManager::Pooled AudioManager::FindPlayingAudioObject(int id) const {
    const auto found = std::ranges::find(playing_, id, &AudioObject::ID);
    return found != playing_.end() ? *found : nullptr;
}

AudioManager::Pooled AudioManager::TryGetAudioObject() {
    if (idle_.empty()) {
        Log::Error("[AudioManager] Not any available audio object.");
        return nullptr;
    }
    Pooled audio = std::move(idle_.front());
    idle_.pop_front();
    // If the scene object was destroyed together with its parent, create a new audio object.
    if (!audio->gameObject()) audio = std::make_shared<AudioObject>(audio->ID(), audio->SourceId);
    return playing_.emplace_back(audio);
}

// Takes its own copy of the pointer, because EachFrame passes an element of pendingStop_, which is
// erased below. Erasing there also keeps a sound released by Stop from being released again and
// entering idle_ twice.
void AudioManager::ReleaseAudioObject(Pooled audio) {
    audio->Stop();
    // Brings a positional sound back below the manager, so that the idle object is not destroyed
    // with the parent it was played on.
    if (audio->Is3DAudio && audio->gameObject()) audio->gameObject()->SetParent(Owner());
    std::erase(playing_, audio);
    std::erase(pendingStop_, audio);
    idle_.push_back(std::move(audio));
}

}  // namespace Qelt
