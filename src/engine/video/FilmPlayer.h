#pragma once

#include "engine/audio/SoundSource.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/object/Callback.h"
#include "engine/tasks/Task.h"

class Film;

/// Plays a film into a texture. Picture and sound both follow the real-time clock, with or without a sound device;
/// workers load the film and decode one picture ahead. At its end it stays, still playing, until it is stopped.
///
///     player->whenPrepared = [](Ref<FilmPlayer> ready) { ready->Play(); };
///     player->Prepare("https://example.com/intro.ogv");
class FilmPlayer final : public Component {
public:
    /// May be empty.
    Ref<SoundSource> sound;
    Callback<Ref<FilmPlayer>> whenPrepared;

    /// Drops the film that it has and loads a file or an HTTP(S) address. A failure is one line in the log.
    void Prepare(std::string address);
    bool IsPrepared() const { return film_ != nullptr; }

    // All of these need a prepared film, and keep the position. Disabling the player pauses it.
    void Play();
    void Pause();
    void Stop();
    bool IsPlaying() const { return state_ == PlayState::Playing; }
    bool IsPaused() const { return state_ == PlayState::Paused; }

    double Seconds() const { return seconds_; }
    double Position() const;
    /// Kept within the film.
    void Seek(double seconds);

    /// Empty until a film was prepared; it then holds the first picture, and serves all later films too.
    Ref<Texture> GetTexture() const { return texture_; }
    int ShownFrame() const { return shownFrame_; }

private:
    enum class PlayState { Stopped, Playing, Paused };
    struct Decoding;

    void EachFrame() override;
    void WhenDisabled() override { Pause(); }
    void WhenDestroyed() override;

    Task Load(std::string address);
    void Adopt(std::shared_ptr<Film> film, Picture firstPicture);
    void Drop();
    void Change(PlayState state, double position);
    int DueFrame() const;
    void ShowDecoded();
    void StartDecoding(int frame);

    std::shared_ptr<Film> film_;
    double seconds_ = 0;
    Ref<SoundClip> clip_;
    Ref<Texture> texture_;

    PlayState state_ = PlayState::Stopped;
    /// The film was at `position_` at the moment `notedAt_`.
    double position_ = 0;
    double notedAt_ = 0;

    int shownFrame_ = 0;
    /// Fewer than the film has, once one was found damaged.
    int goodFrames_ = 0;
    std::shared_ptr<Decoding> decoding_;
};
