/*
 * Plays a film by polling a `FilmPlayer` each frame. Play starts the preparation, Prepared starts
 * playback, and EachFrame notices that the film runs, hands its texture to the image and reports
 * the start. From then on it advances the time estimate and watches for the end. `stage_` tells
 * these phases apart, so that start and end are each reported once per film.
 */
#include "ui/widgets/pictures/QeltVideoPlayer.h"

#include "engine/loop/Time.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltVideoPlayer);

namespace {

constexpr float kEndMarginSeconds = 0.1f;

}  // namespace

void QeltVideoPlayer::Describe(Fields& fields) {
    fields.Operation("Play", &QeltVideoPlayer::Play);
    fields.Operation("Pause", &QeltVideoPlayer::Pause);
    fields.Operation("Resume", &QeltVideoPlayer::Resume);
    fields.Operation("Stop", &QeltVideoPlayer::Stop);
    fields.Operation("SetAudioValue", &QeltVideoPlayer::SetAudioValue);
    fields.Operation("SetVideoTimeOffset", &QeltVideoPlayer::SetVideoTimeOffset);
    fields.Operation("OnStartPlay", &QeltVideoPlayer::OnStartPlay);
    fields.Operation("OnPausePlay", &QeltVideoPlayer::OnPausePlay);
    fields.Operation("OnResumePlay", &QeltVideoPlayer::OnResumePlay);
    fields.Operation("OnFinishPlay", &QeltVideoPlayer::OnFinishPlay);
}

FilmPlayer& QeltVideoPlayer::Player() {
    if (!player_) {
        player_ = Owner().GetOrAddComponent<FilmPlayer>();
        player_->sound = Owner().GetOrAddComponent<SoundSource>();
        // The film drives this source, so it must not start by itself when the object is enabled.
        player_->sound->playsWhenEnabled = false;
        player_->sound->Stop();
        player_->whenPrepared = Bind(this, &QeltVideoPlayer::Prepared);
    }
    return *player_;
}

void QeltVideoPlayer::Play(std::string url) {
    // Clears the old film's values, so the getters return 0 while the new film is prepared.
    time_ = duration_ = 0;
    stage_ = Stage::Preparing;
    Player().Prepare(std::move(url));
}

void QeltVideoPlayer::Pause() {
    if (!Player().IsPlaying()) return;
    Player().Pause();
    OnPause();
}

void QeltVideoPlayer::Resume() {
    if (!Player().IsPaused()) return;
    Player().Play();
    OnResume();
}

void QeltVideoPlayer::Stop() {
    if (!Player().IsPlaying()) return;
    Player().Stop();
    OnFinishPlay();
}

void QeltVideoPlayer::SetVideoTime(float seconds) {
    if (!Player().IsPrepared()) return;
    Player().Seek(seconds);
    // Takes the position from the player, which corrects any drift of the estimate.
    time_ = static_cast<float>(Player().Position());
}

void QeltVideoPlayer::SetVideoTimeOffset(float seconds) {
    SetVideoTime(static_cast<float>(Player().Position()) + seconds);
}

void QeltVideoPlayer::OnFinishPlay() {
    // Keeps `stage_` if another film is already being prepared, because `stage_` then describes that film.
    if (stage_ == Stage::Started) stage_ = Stage::Idle;
    OnFinish();
}

void QeltVideoPlayer::EachFrame() {
    if (stage_ == Stage::Preparing && Player().IsPlaying()) {
        stage_ = Stage::Started;
        if (const auto image = Owner().GetComponent<RawImage>()) image->SetTexture(Player().GetTexture());
        // Read only now, since the end test in this method depends on it.
        duration_ = static_cast<float>(Player().Seconds());
        OnStart();
    }
    // Checked again after OnStart, whose handler may have stopped the film or requested another.
    if (stage_ != Stage::Started) return;

    // A film of 10 seconds ends at 9.9. The callback comes last, so a film that its handler starts
    // is not stopped or moved by these calls.
    if (Player().Position() >= duration_ - kEndMarginSeconds) {
        Player().Stop();
        Player().Seek(duration_);
        OnFinishPlay();
    } else if (Player().IsPlaying()) {
        // Does not advance during a pause.
        time_ += Time::Delta();
    }
}

}  // namespace Qelt::UI
