#pragma once

#include "engine/ui/graphics/RawImage.h"
#include "engine/video/FilmPlayer.h"

namespace Qelt::UI {

/// Plays a film into the raw image on its object, and its sound through a source there. A film that cannot be played
/// never starts and calls nothing back.
class QeltVideoPlayer final : public Component {
public:
    static void Describe(Fields& fields);

    Callback<> OnStart;
    Callback<> OnPause;
    Callback<> OnResume;
    /// A tenth of a second before the end, or from `Stop`.
    Callback<> OnFinish;

    void Play(std::string url);
    void Prepared(Ref<FilmPlayer> player) { player->Play(); }
    void Pause();
    void Resume();
    bool Paused() { return Player().IsPaused(); }
    /// Does nothing while paused.
    void Stop();

    void SetAudioValue(float volume) { Player().sound->SetVolume(volume); }
    float GetAudioValue() { return Player().sound->Volume(); }

    /// In seconds. Nothing happens before the film is prepared.
    void SetVideoTime(float seconds);
    void SetVideoTimeOffset(float seconds);
    /// As this widget counts it, in game time.
    float GetVideoTime() const { return time_; }
    /// 0 until the film has started.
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
    /// The player and its sound source are added when the widget starts, or is used before.
    FilmPlayer& Player();

    Ref<FilmPlayer> player_;
    Stage stage_ = Stage::Idle;
    float time_ = 0;
    float duration_ = 0;
};

}  // namespace Qelt::UI
