/*
 * Plays a film by the clock: each picture is decoded on a worker and then shown through one
 * texture. Load fetches the bytes, a worker opens the film and decodes frame 0, and SetFilm stores
 * the result. From then on EachFrame compares the due frame with the shown one, takes over a
 * finished picture and starts at most one new decoding. Changes of state or position go through
 * Change, which also restarts or stops the sound.
 */
#include "engine/video/FilmPlayer.h"

#include <algorithm>
#include <atomic>

#include "base/Guard.h"
#include "base/Log.h"
#include "engine/audio/VorbisStream.h"
#include "engine/loop/Time.h"
#include "engine/tasks/Workers.h"
#include "engine/video/Film.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

REGISTER_TYPE(FilmPlayer);

/// A picture being decoded. Only the worker may use `picture` until `isDone` is true.
struct FilmPlayer::Decoding {
    int frame = 0;
    // Starts as a failure, so a decoding that throws before it assigns a picture counts as failed.
    Result<Picture> picture = Failure{"it could not be decoded"};
    std::atomic<bool> isDone = false;
};

void FilmPlayer::Prepare(std::string address) {
    Drop();
    StartTask(Load(std::move(address)));
}

Task FilmPlayer::Load(std::string address) {
    const std::string url = Url::IsWebAddress(address) || Url::ToFile(address) ? address : Url::OfFile(address);
    const auto request = WebRequest::Send({.url = url, .maxAnswerSize = Film::kMaxFileSize});
    co_await request;
    if (!request->Error().empty()) co_return Log::Error("A film cannot be loaded: " + request->Error());

    // The worker's lambda shares ownership of this pair, so its target stays valid even if the
    // coroutine ends first.
    const auto opened = std::make_shared<std::pair<std::shared_ptr<Film>, Picture>>();
    const auto opening = Workers::Start([opened, file = std::move(request->Answer().body)] {
        opened->first = *Film::Open(file);
        opened->second = *opened->first->Decode(0);
    });
    co_await opening;
    if (!opening->Error().empty()) co_return Log::Error("A film cannot be played: " + opening->Error());

    SetFilm(std::move(opened->first), std::move(opened->second));
    whenPrepared(this);
}

void FilmPlayer::SetFilm(std::shared_ptr<Film> film, Picture firstPicture) {
    film_ = std::move(film);
    goodFrames_ = film_->FrameCount();
    seconds_ = film_->FrameCount() / film_->FramesPerSecond();
    if (!film_->IsWhole()) Log::Error("A film is damaged; only the part before the damage is played");
    if (const Result<VorbisStream> stream = VorbisStream::Open(film_->Sound())) {
        clip_ = Asset::Create<SoundClip>(film_->Sound(), static_cast<float>(stream->Seconds()));
    }
    if (texture_) {
        texture_->SetPixels(std::move(firstPicture));
    } else {
        texture_ = Texture::Create("Film", std::move(firstPicture), TextureFilter::Linear);
    }
}

void FilmPlayer::Drop() {
    // Tasks stop first, so that a load still under way cannot install its film after the reset.
    StopAllTasks();
    // Must come before the clip is destroyed, because Change returns early without a clip and
    // would leave the sound playing.
    Change(PlayState::Stopped, 0);
    Destroy(std::exchange(clip_, nullptr));
    film_.reset();
    decoding_.reset();
    seconds_ = 0;
    shownFrame_ = 0;
}

void FilmPlayer::WhenDestroyed() {
    Drop();
    Destroy(texture_);
}

void FilmPlayer::Play() {
    if (film_) Change(IsRunning() ? PlayState::Playing : PlayState::Paused, Position());
}

void FilmPlayer::Pause() {
    if (IsPlaying()) Change(PlayState::Paused, Position());
}

void FilmPlayer::Stop() { Change(PlayState::Stopped, Position()); }

double FilmPlayer::Position() const {
    // If 2 s were noted at clock time 100, a playing film is at 5.5 s when the clock shows 103.5.
    return std::min(position_ + (IsPlaying() ? Time::AwakeSeconds() - notedAt_ : 0), seconds_);
}

void FilmPlayer::Seek(double seconds) { Change(state_, seconds > 0 ? std::min(seconds, seconds_) : 0); }

void FilmPlayer::Change(PlayState state, double position) {
    // Callers compute Position() before this assignment, so it still includes the time played in
    // the old state.
    state_ = state;
    position_ = position;
    notedAt_ = Time::AwakeSeconds();
    if (!sound || !clip_) return;
    sound->clip = clip_;
    if (IsPlaying())
        sound->PlayFrom(position);
    else
        sound->Stop();
}

// Rounds down: 1.49 s at 24 frames per second gives 35. At the very end the result can equal the
// frame count, so EachFrame limits it.
int FilmPlayer::DueFrame() const { return static_cast<int>(Position() * film_->FramesPerSecond()); }

void FilmPlayer::EachFrame() {
    if (!film_) return;
    if (decoding_ && decoding_->isDone) ShowDecoded();
    // Once the good frames of a damaged film are used up, jumps to the end instead of letting the
    // sound run on over a frozen picture.
    if (goodFrames_ < film_->FrameCount() && DueFrame() >= goodFrames_ && Position() < seconds_) Seek(seconds_);

    const int due = std::min(DueFrame(), goodFrames_ - 1);
    // When the due frame is already shown, the next one is decoded ahead.
    const int wanted = due == shownFrame_ && IsPlaying() ? due + 1 : due;
    // Waiting for `decoding_` to be empty keeps two workers from using the same Film, which is not
    // thread-safe.
    if (!decoding_ && wanted != shownFrame_ && wanted < goodFrames_) StartDecoding(wanted);
}

void FilmPlayer::ShowDecoded() {
    const int early = decoding_->frame - DueFrame();
    if (!decoding_->picture) {
        if (goodFrames_ == film_->FrameCount()) Log::Error("A film ends early: " + decoding_->picture.Error());
        // If frame 10 fails while 9 is shown, 10 frames stay good. If a seek from 9 to 50 fails,
        // the limit is also 10, as nothing after 9 has been shown. Frame 0 always remains.
        goodFrames_ = std::clamp(decoding_->frame, 1, shownFrame_ + 1);
    } else if (early <= 0) {
        shownFrame_ = decoding_->frame;
        texture_->SetPixels(std::move(*decoding_->picture));
    } else if (early == 1 && DueFrame() == shownFrame_) {
        // Keeps the picture until it is due. Other early pictures, such as those left over from
        // before a seek, are dropped so that the wanted frame can be decoded.
        return;
    }
    decoding_.reset();
}

void FilmPlayer::StartDecoding(int frame) {
    decoding_ = std::make_shared<Decoding>();
    decoding_->frame = frame;
    Workers::Run([film = film_, decoding = decoding_] {
        Guard([&] { decoding->picture = film->Decode(decoding->frame); });
        // Set last, and also after a failure: it hands `picture` over to EachFrame, which starts
        // no further decoding until then.
        decoding->isDone = true;
    });
}
