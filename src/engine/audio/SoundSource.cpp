/*
 * Tracks a playback as a position and the clock time at which it was noted, and works out the
 * current position from these two. Starting, pausing and resuming change only this record.
 * LateInFrame then creates the voice or sends it a changed Playback, while Stop ends the voice at
 * once. CatchUp has to come before a change that affects how elapsed time is counted.
 */
#include "engine/audio/SoundSource.h"

#include <cmath>

#include "engine/audio/SoundListener.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SoundSource);

namespace {

constexpr float kLowestPitch = 0.1f;
constexpr float kHighestPitch = 4;

/// Clamps `value`; returns `lowest` for NaN.
float Within(float value, float lowest, float highest) { return std::fmin(std::fmax(value, lowest), highest); }

}  // namespace

void SoundSource::Describe(Fields& fields) {
    fields.Field("clip", &SoundSource::clip);
    fields.Field("volume", &SoundSource::volume_);
    fields.Field("pitch", &SoundSource::pitch_);
    fields.Field("loops", &SoundSource::loops_);
    fields.Field("playsWhenEnabled", &SoundSource::playsWhenEnabled);
    fields.Field("positional", &SoundSource::positional);
    fields.Field("minDistance", &SoundSource::minDistance);
    fields.Field("maxDistance", &SoundSource::maxDistance);
    fields.Operation("Play", &SoundSource::Play);
    fields.Operation("Stop", &SoundSource::Stop);
}

void SoundSource::PlayFrom(double seconds) {
    Stop();
    if (clip && IsRunning())
        run_ = Run{.file = clip->File(),
                   .length = clip->Seconds(),
                   .start = seconds,
                   .position = seconds,
                   .notedAt = Time::AwakeSeconds()};
}

void SoundSource::Pause() {
    CatchUp();
    if (run_) run_->paused = true;
}

void SoundSource::Resume() {
    // Moves `notedAt` to now while the run still counts as paused, so that the length of the pause
    // is not added to the position.
    CatchUp();
    if (run_) run_->paused = false;
}

void SoundSource::Stop() {
    // If the clip has already finished by the clock, this releases the voice first, so the end of
    // the sound is not cut off below.
    CatchUp();
    if (voice_) Speakers::Stop(*voice_);
    voice_.reset();
    run_.reset();
}

bool SoundSource::IsPlaying() const { return run_ && !run_->paused && Position() < run_->length; }

void SoundSource::SetVolume(float volume) { volume_ = Within(volume, 0, 1); }

void SoundSource::SetPitch(float pitch) {
    // The time since `notedAt` must be counted at the old pitch. Otherwise a change from 1 to 2,
    // made 3 seconds after the last catch-up, would count those seconds as 6.
    CatchUp();
    pitch_ = Within(pitch, kLowestPitch, kHighestPitch);
}

void SoundSource::SetLoops(bool loops) {
    // Wraps the position of a looping clip before looping is turned off. A position beyond the end
    // would otherwise count as finished.
    CatchUp();
    loops_ = loops;
}

float SoundSource::Gain() const { return Within(volume_ * dimming * ShareAtDistance(), 0, 1); }

void SoundSource::WhenEnabled() {
    SetVolume(volume_);
    SetPitch(pitch_);
    if (playsWhenEnabled) Play();
}

void SoundSource::LateInFrame() {
    if (!run_) return;
    const Playback playback{
        .gain = Gain(), .pitch = pitch_, .loops = loops_, .paused = run_->paused || Time::IsSuspended()};
    // A run without a voice is new, because both are reset together. The voice begins at `start`
    // and not at the current position, so nothing is skipped.
    if (!voice_) {
        voice_ = Speakers::Play(run_->file, playback, run_->start);
    } else if (playback != sentToVoice_) {
        Speakers::Adjust(*voice_, playback);
    }
    sentToVoice_ = playback;
    // Comes last, so that a clip that ran out during this frame is still handed to the device
    // before its run is dropped.
    CatchUp();
}

double SoundSource::Position() const {
    // A position of 2 noted 4 seconds ago at pitch 1.5 is now 8. A looping clip of 5 seconds wraps
    // this to 3.
    const double position = run_->position + (run_->paused ? 0 : (Time::AwakeSeconds() - run_->notedAt) * pitch_);
    return loops_ ? std::fmod(position, run_->length) : position;
}

void SoundSource::CatchUp() {
    if (!run_) return;
    run_->position = Position();
    run_->notedAt = Time::AwakeSeconds();
    if (run_->position < run_->length) return;
    // The sound device is slightly behind the clock. Release the voice without stopping it, so that the last part of
    // the sound is still played.
    voice_.reset();
    run_.reset();
}

float SoundSource::ShareAtDistance() const {
    if (!positional) return 1;
    const float distance = Distance(Owner().Position(), SoundListener::Position());
    if (distance <= minDistance) return 1;
    // With the defaults of 15 and 80, a distance of 47.5 gives 32.5 / 65 = 0.5. If `maxDistance`
    // is equal to or below `minDistance`, the result here is 0 and nothing is divided.
    return distance < maxDistance ? (maxDistance - distance) / (maxDistance - minDistance) : 0;
}
