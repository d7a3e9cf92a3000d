#pragma once

#include <string>

#include "engine/audio/SoundSource.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {

/// What the audio managers pool: a scene object with one sound source, and the facts of its current play.
/// Its times are those of `Time::AwakeSeconds`. Once its scene object is gone it is silent, and may still be paused and
/// stopped.
class AudioObject {
public:
    AudioObject(int id, int sourceId);

    int ID() const { return id_; }
    Ref<SceneObject> gameObject() const { return object_; }
    Ref<SoundSource> Source() const { return source_; }
    bool IsPlaying() const { return source_ && source_->IsPlaying(); }
    /// The share of the play length that has passed since `StartTime`; it goes on past 1.
    float Progress() const;
    float Volume() const { return source_->Volume(); }
    void SetVolume(float volume) { source_->SetVolume(volume); }

    /// Takes the object for another audio id, which the scene object's name shows.
    void TakeFor(int sourceId);
    /// Sets all up without starting. A `time` of 0 stands for the clip's length.
    void Initialize(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop);
    void Play(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop);
    void Restart();
    void Pause();
    void UnPause();
    void Stop();
    void Destroy();

    /// The audio id that the object was last taken for.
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
