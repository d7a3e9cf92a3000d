#pragma once

#include "engine/ui/graphics/RawImage.h"
#include "engine/video/FilmPlayer.h"

namespace Qelt::UI {

/// Shows a film in the raw image on its object and plays the film's sound. If the film cannot be played, no callback is
/// called.
class QeltVideoPlayer final : public Component {
public:
    static void Describe(Fields& fields);

    Callback<> OnStart;
    Callback<> OnPause;
    Callback<> OnResume;
    /// Called 0.1 seconds before the end of the film, or by `Stop`.
    Callback<> OnFinish;

    void Play(std::string url);
    void Prepared(Ref<FilmPlayer> player) { player->Play(); }
    void Pause();
    void Resume();
    bool Paused() { return Player().IsPaused(); }
    /// Does nothing unless a film is playing.
    void Stop();

    void SetAudioValue(float volume) { Player().sound->SetVolume(volume); }
    float GetAudioValue() { return Player().sound->Volume(); }

    /// In seconds. Does nothing before the film is prepared.
    void SetVideoTime(float seconds);
    void SetVideoTimeOffset(float seconds);
    /// An estimate of the film's position in seconds. Advances with the game time, unlike the film itself.
    float GetVideoTime() const { return time_; }
    /// In seconds; 0 until the film has started.
    float GetVideoDuration() const { return duration_; }

    void SetOnStartListener(Callback<> listener) { OnStart = std::move(listener); }
    void SetOnPauseListener(Callback<> listener) { OnPause = std::move(listener); }
    void SetOnFinishListener(Callback<> listener) { OnFinish = std::move(listener); }
    void OnStartPlay() { OnStart(); }
    void OnPausePlay() { OnPause(); }
    void OnResumePlay() { OnResume(); }
    void OnFinishPlay();

private:
    enum class Stage { Idle, Preparing, Started };

    void FirstFrame() override { Player(); }
    void EachFrame() override;
    /// Adds the player and its sound source at the first call.
    FilmPlayer& Player();

    Ref<FilmPlayer> player_;
    Stage stage_ = Stage::Idle;
    float time_ = 0;
    float duration_ = 0;
};

}  // namespace Qelt::UI
