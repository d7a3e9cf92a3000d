#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "foundation/audio/AudioObject.h"
#include "foundation/audio/AudioPlayMode.h"
#include "foundation/audio/ClipCache.h"

namespace Qelt {

/// Plays sounds by asset path for the widgets, `capacity` at a time. It lives in the first scene.
/// A play ends with its parent or when it is stopped, and by time unless it loops, even if it is paused.
class AudioManager final : public Component {
public:
    static void Describe(Fields& fields);

    /// Empty where no scene carries the component.
    static Ref<AudioManager> Instance();
    /// Has no effect: the scene decides whether there is a manager, and of what capacity.
    static void Initialize(const std::string& /*name*/, int /*capacity*/) {}
    static void UnInitialize();

    int PlayingAudiosCount() const { return static_cast<int>(playing_.size()); }

    /// Gives the play id, or `kNoPlayId`. A `time` of 0 is the clip's length.
    int Play(const std::string& assetPath, float time = 0, float volume = 1, float speed = 1,
             AudioPlayMode mode = AudioPlayMode::Normal, bool is3DAudio = false, Ref<SceneObject> parent = {},
             bool isLoop = false);
    /// Plays the sound, or starts it again if it is playing and has come at least as far as `progress`.
    int PlayPreemptive(const std::string& assetPath, float time, float progress);
    void Pause(int id);
    void UnPause(int id);
    void Stop(int id);
    /// Takes effect in the next frame.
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
    /// The plays that the next frame stops.
    std::vector<Pooled> pendingStop_;
};

}  // namespace Qelt
