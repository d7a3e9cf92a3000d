/*
 * Runs one sound on the source of a scene object and keeps a clock beside it. Play calls
 * Initialize, which sets the length and starts the clock, before it starts the source. StartTime,
 * EndTime and Progress depend on that clock and not on the source, so Pause does not hold them
 * back.
 */
#include "foundation/audio/AudioObject.h"

#include "base/Format.h"
#include "engine/loop/Time.h"

namespace Qelt {
namespace {

constexpr float kFullVolumeDistance = 15;
constexpr float kSilenceDistance = 80;

float Now() { return static_cast<float>(Time::AwakeSeconds()); }

}  // namespace

AudioObject::AudioObject(int id, int sourceId)
    : id_(id), object_(SceneObject::Create("")), source_(object_->AddComponent<SoundSource>()) {
    SetAudioId(sourceId);
}

// A sound of 4 seconds that started 1 second ago gives 0.25. A length of 0 counts as finished,
// which also avoids a division by zero.
float AudioObject::Progress() const { return length_ > 0 ? (Now() - StartTime) / length_ : 1; }

void AudioObject::SetAudioId(int sourceId) {
    SourceId = sourceId;
    object_->SetName(Format("AudioObject-{0}-{1}", sourceId, id_));
}

void AudioObject::Initialize(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop) {
    clip_ = clip;
    length_ = time == 0 && clip ? clip->Seconds() : time;
    Is3DAudio = is3DAudio;
    LoopTime = isLoop;
    // Needs length_ from above, because EndTime is derived from it.
    StartClock();

    source_->playsWhenEnabled = false;
    source_->SetVolume(volume);
    source_->SetPitch(speed);
    source_->SetLoops(isLoop);
    // Written for each sound, because a pooled object may have played a positional one before.
    source_->positional = is3DAudio;
    if (is3DAudio) {
        source_->minDistance = kFullVolumeDistance;
        source_->maxDistance = kSilenceDistance;
    }
}

void AudioObject::Play(Ref<SoundClip> clip, float time, float volume, float speed, bool is3DAudio, bool isLoop) {
    Initialize(clip, time, volume, speed, is3DAudio, isLoop);
    source_->clip = clip_;
    source_->Play();
}

void AudioObject::Restart() {
    StartClock();
    if (source_) source_->Play();
}

void AudioObject::Pause() {
    if (source_) source_->Pause();
}

void AudioObject::UnPause() {
    if (source_) source_->Resume();
}

void AudioObject::Stop() {
    // Drops the clip here and in the source. SourceId, AudioAssetPath and the times keep their old
    // values until the next use.
    clip_ = nullptr;
    if (!source_) return;
    source_->Stop();
    source_->clip = nullptr;
}

void AudioObject::Destroy() { ::Destroy(object_); }

void AudioObject::StartClock() {
    StartTime = Now();
    EndTime = StartTime + length_;
}

}  // namespace Qelt
