#pragma once

#include "engine/audio/SoundSource.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/object/Callback.h"
#include "engine/tasks/Task.h"

class Film;

/// Plays a film into a texture. The position follows `Time::AwakeSeconds`, with or without a sound device. Other
/// threads load the film and decode one frame ahead. After the last frame, `IsPlaying` stays true until the film is
/// paused or stopped.
///
///     player->whenPrepared = [](Ref<FilmPlayer> ready) { ready->Play(); };
///     player->Prepare("https://example.com/intro.ogv");
class FilmPlayer final : public Component {
public:
    /// Plays the film's sound. Optional.
    Ref<SoundSource> sound;
    Callback<Ref<FilmPlayer>> whenPrepared;

    /// Unloads the current film and loads a file or an HTTP(S) URL. Logs an error if loading fails.
    void Prepare(std::string address);
    bool IsPrepared() const { return film_ != nullptr; }

    // `Play`, `Pause` and `Stop` keep the position and have no effect without a prepared film. Disabling the player
    // pauses the film.

    void Play();
    void Pause();
    void Stop();
    bool IsPlaying() const { return state_ == PlayState::Playing; }
    bool IsPaused() const { return state_ == PlayState::Paused; }

    double Seconds() const { return seconds_; }
    double Position() const;
    /// Clamps `seconds` to the film's length.
    void Seek(double seconds);

    /// The texture with the current frame; null until a film is prepared. Later films use the same texture.
    Ref<Texture> GetTexture() const { return texture_; }
    int ShownFrame() const { return shownFrame_; }

private:
    enum class PlayState { Stopped, Playing, Paused };
    struct Decoding;

    void EachFrame() override;
    void WhenDisabled() override { Pause(); }
    void WhenDestroyed() override;

    Task Load(std::string address);
    void SetFilm(std::shared_ptr<Film> film, Picture firstPicture);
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
    /// The film's position at the time `notedAt_`.
    double position_ = 0;
    double notedAt_ = 0;

    int shownFrame_ = 0;
    /// Only the first `goodFrames_` frames are shown. Decoding errors reduce this number.
    int goodFrames_ = 0;
    std::shared_ptr<Decoding> decoding_;
};
