#pragma once

#include <optional>

#include "engine/audio/SoundClip.h"
#include "engine/audio/Speakers.h"
#include "engine/scene/Component.h"

/// Plays one clip at a time. Whether it is playing follows from the real-time clock, so the game behaves alike with and
/// without a sound device. The device hears of changes late in the frame: what is stopped before that is never heard.
class SoundSource final : public Component {
public:
    static void Describe(Fields& fields);

    /// From the beginning. Nothing happens without a clip, or while the source is disabled or inactive.
    void Play() { PlayFrom(0); }
    void PlayFrom(double seconds);
    void Pause();
    void Resume();
    void Stop();
    /// False while paused, after the clip's end, and from the moment the source is disabled or inactive.
    bool IsPlaying() const;

    float Volume() const { return volume_; }
    /// Clamped to 0..1.
    void SetVolume(float volume);
    /// Changes speed and pitch together; clamped to what the device can play.
    void SetPitch(float pitch);
    void SetLoops(bool loops);
    /// How loud it reaches the listener: volume, dimming and distance together.
    float Gain() const;

    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override { Stop(); }

    /// Counts from the next `Play`.
    Ref<SoundClip> clip;
    bool playsWhenEnabled = false;
    /// A second factor on the volume, for making room for another sound.
    float dimming = 1;
    /// A positional source has its full volume up to `minDistance` from the listener and fades evenly to silence at
    /// `maxDistance`.
    bool positional = false;
    float minDistance = 15;
    float maxDistance = 80;

private:
    /// One playing of a clip: it had reached `position` in the clip at the moment `notedAt`.
    struct Run {
        SharedBytes file;
        double length = 0;
        double start = 0;
        double position = 0;
        double notedAt = 0;
        bool paused = false;
    };

    double Position() const;
    /// Before anything changes the pace: notes how far the run has come, and ends it if it is over.
    void CatchUp();
    float ShareAtDistance() const;

    float volume_ = 1;
    float pitch_ = 1;
    bool loops_ = false;
    std::optional<Run> run_;
    std::optional<Speakers::VoiceId> voice_;
    Playback toldToVoice_;
};
