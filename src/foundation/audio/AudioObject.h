#pragma once

#include <string>

#include "engine/audio/SoundSource.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {

/// A pooled scene object with a sound source, and the settings of the sound that it is playing. `StartTime` and
/// `EndTime` are values of `Time::AwakeSeconds`. `Restart`, `Pause`, `UnPause` and `Stop` may be called after the scene
/// object was destroyed.
class AudioObject {
public:
    AudioObject(int id, int sourceId);

    int ID() const { return id_; }
    Ref<SceneObject> gameObject() const { return object_; }
    Ref<SoundSource> Source() const { return source_; }
    bool IsPlaying() const { return source_ && source_->IsPlaying(); }
    /// The time since `StartTime` divided by the length. Can exceed 1.
    float Progress() const;
    float Volume() const { return source_->Volume(); }
    void SetVolume(float volume) { source_->SetVolume(volume); }

    /// Also renames the scene object.
    void SetAudioId(int sourceId);
    /// Prepares the sound without starting it. A `time` of 0 means the clip's length.
    void Initialize(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop);
    void Play(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop);
    void Restart();
    void Pause();
    void UnPause();
    void Stop();
    void Destroy();

    /// The id of the sound in the audio table. 0 in `AudioManager`, which plays sounds by path.
    int SourceId = 0;
    float StartTime = 0;
    float EndTime = 0;
    bool LoopTime = false;
    bool Is3DAudio = false;
    std::string AudioAssetPath;

private:
    void StartClock();

    int id_;
    Ref<SceneObject> object_;
    Ref<SoundSource> source_;
    Ref<SoundClip> clip_;
    float length_ = 0;
};

}  // namespace Qelt
