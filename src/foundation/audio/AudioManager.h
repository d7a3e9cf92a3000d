#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "foundation/audio/AudioObject.h"
#include "foundation/audio/AudioPlayMode.h"
#include "foundation/audio/ClipCache.h"

namespace Qelt {

/// Plays the sounds of UI widgets, at most `capacity` at a time. A component in the scene `Boot`. A sound that does not
/// loop stops when its time is over. A pause does not extend this time. Sounds also stop when their parent is
/// destroyed.
class AudioManager final : public Component {
public:
    static void Describe(Fields& fields);

    /// Returns an empty reference if no loaded scene has the component.
    static Ref<AudioManager> Instance();
    /// Does nothing, because the scene already contains the manager.
    static void Initialize(const std::string& /*name*/, int /*capacity*/) {}
    static void UnInitialize();

    int PlayingAudiosCount() const { return static_cast<int>(playing_.size()); }

    /// Returns the play id, or `kNoPlayId` if nothing is played. A `time` of 0 means the clip's length.
    int Play(const std::string& assetPath, float time = 0, float volume = 1, float speed = 1,
             AudioPlayMode mode = AudioPlayMode::Normal, bool is3DAudio = false, Ref<SceneObject> parent = {},
             bool isLoop = false);
    /// Plays the sound. If it is already playing, restarts it only if its progress is at least `progress`.
    int PlayPreemptive(const std::string& assetPath, float time, float progress);
    void Pause(int id);
    void UnPause(int id);
    void Stop(int id);
    /// Takes effect at the next `EachFrame`.
    void StopAll() { pendingStop_ = playing_; }

    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    float volumeScaleFactor = 1;
    float speedScaleFactor = 1;
    int capacity = 10;
    bool enable = true;

private:
    using Pooled = std::shared_ptr<AudioObject>;

    int PlayNormal(const std::string& assetPath, float time, float volume, float speed, bool is3DAudio,
                   Ref<SceneObject> parent, bool isLoop);
    Pooled FindPlayingAudioObject(const std::string& assetPath) const;
    Pooled FindPlayingAudioObject(int id) const;
    Pooled TryGetAudioObject();
    void ReleaseAudioObject(Pooled audio);

    ClipCache clips_;
    std::deque<Pooled> idle_;
    std::vector<Pooled> playing_;
    /// The sounds that the next `EachFrame` will stop.
    std::vector<Pooled> pendingStop_;
};

}  // namespace Qelt
