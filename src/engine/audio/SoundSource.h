#pragma once

#include <optional>

#include "engine/audio/SoundClip.h"
#include "engine/audio/Speakers.h"
#include "engine/scene/Component.h"

/// Plays one clip at a time. `IsPlaying` follows the clock and not the sound device, so the game behaves the same
/// without a device. The device starts a sound late in the frame. A sound that is stopped before that is never heard.
class SoundSource final : public Component {
public:
    static void Describe(Fields& fields);

    /// Stops the current playback. Then plays `clip` from the beginning, if it is set and the source is enabled and
    /// active.
    void Play() { PlayFrom(0); }
    void PlayFrom(double seconds);
    void Pause();
    void Resume();
    void Stop();
    /// False if the clip is paused or finished, or the source is disabled or inactive.
    bool IsPlaying() const;

    float Volume() const { return volume_; }
    /// Clamps `volume` to 0..1.
    void SetVolume(float volume);
    /// Changes speed and pitch together. Clamps `pitch` to 0.1..4.
    void SetPitch(float pitch);
    void SetLoops(bool loops);
    /// The resulting volume: `Volume`, `dimming` and the distance combined.
    float Gain() const;

    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override { Stop(); }

    /// Takes effect at the next `Play`.
    Ref<SoundClip> clip;
    bool playsWhenEnabled = false;
    /// A factor for the volume, for example 0.5 while another sound must be clearly audible.
    float dimming = 1;
    /// A positional source has full volume up to `minDistance` from the listener, then fades linearly to silence at
    /// `maxDistance`.
    bool positional = false;
    float minDistance = 15;
    float maxDistance = 80;

private:
    /// The current playback of a clip. The clip was at `position` at the time `notedAt`, both in seconds.
    struct Run {
        SharedBytes file;
        double length = 0;
        double start = 0;
        double position = 0;
        double notedAt = 0;
        bool paused = false;
    };

    double Position() const;
    /// Updates `run_` to the current time and resets it if the clip has finished. Call before changing pitch, looping
    /// or pause.
    void CatchUp();
    float ShareAtDistance() const;

    float volume_ = 1;
    float pitch_ = 1;
    bool loops_ = false;
    std::optional<Run> run_;
    std::optional<Speakers::VoiceId> voice_;
    Playback sentToVoice_;
};
