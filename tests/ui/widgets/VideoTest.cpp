/*
 * Plays a film of 6 seconds and 180 frames through QeltVideoPlayer and compares the order of its
 * events, the frame shown and the errors logged. The fixture appends a word to calls for each
 * event, so one string comparison covers both order and number. Opening and decoding take an
 * unknown number of frames, so the helpers run until a condition holds. The last test works on
 * Film and VorbisStream without the widget.
 */
#include "engine/audio/VorbisStream.h"
#include "engine/video/Film.h"
#include "tests/support/ShippedFilm.h"
#include "tests/support/UiTest.h"
#include "tests/support/web/TestWebServer.h"
#include "ui/widgets/pictures/QeltVideoPlayer.h"

namespace {

class VideoTest : public UiTest {
protected:
    VideoTest() {
        widget->OnStart = [this] { calls += "start "; };
        widget->OnPause = [this] { calls += "pause "; };
        widget->OnResume = [this] { calls += "resume "; };
        widget->OnFinish = [this] { calls += "finish "; };
    }

    std::string FileWith(ByteView bytes) { return persistentFolder.Write("a film.ogv", AsText(bytes)); }

    [[nodiscard]] bool Starts(std::string address) {
        widget->Play(std::move(address));
        // Looks at the end of the log, so it would return at once if the previous event had also
        // been a start.
        return RunUntil([&] { return calls.ends_with("start "); });
    }

    [[nodiscard]] bool Shows(int frame) {
        return RunUntil([&] { return widget->Owner().GetComponent<FilmPlayer>()->ShownFrame() == frame; });
    }

    // The bottom of the picture has to be strongly green with less blue, which tells a decoded
    // frame from a white or black texture.
    bool ShowsLawn() {
        const Color32 bottom = PixelAt(200, 5);
        return bottom.g > 220 && bottom.b < 190;
    }

    const Bytes film = ShippedFilm();
    const Ref<Qelt::UI::QeltVideoPlayer> widget =
        Build(R"({"components": {"UiRect": {"size": [400, 400]}, "RawImage": {}, "QeltVideoPlayer": {}}})",
              &canvas->Owner())
            ->GetComponent<Qelt::UI::QeltVideoPlayer>();
    std::string calls;
};

TEST_F(VideoTest, PlaysPausesSeeksAndStaysAtItsEnd) {
    RunFrame();
    const Ref<SoundSource> sound = widget->Owner().GetComponent<SoundSource>();
    ASSERT_TRUE(sound) << "the sound source must exist before a film is set";
    ASSERT_TRUE(Starts(FileWith(film)));
    EXPECT_FLOAT_EQ(widget->GetVideoDuration(), 6);
    // At 30 frames a second, 1.01 seconds is just past the start of frame 30.
    RunSeconds(1.01);
    EXPECT_TRUE(Shows(30) && sound->IsPlaying());
    EXPECT_TRUE(ShowsLawn());

    widget->Pause();
    // Stop on a paused film adds no second pause event, as the comparison of calls further down
    // shows.
    widget->Stop();
    RunSeconds(10);
    EXPECT_TRUE(widget->Paused() && !sound->IsPlaying());
    // The film stands near 1 second, so going back by 5 is limited to 0.
    widget->SetVideoTimeOffset(-5);
    EXPECT_TRUE(Shows(0));
    widget->SetVideoTime(5.5f);
    EXPECT_TRUE(Shows(165));

    widget->Resume();
    // Playback resumes at 5.5 seconds. At about 5.85 no finish event may have come; after another
    // 0.1 seconds it has, and the last frame, 179, stays visible.
    RunSeconds(0.35);
    EXPECT_EQ(calls, "start pause resume ");
    RunSeconds(0.1);
    EXPECT_EQ(calls, "start pause resume finish ");
    EXPECT_TRUE(Shows(179));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(VideoTest, AFinishEventDuringThePreparationDoesNotEndTheNextFilm) {
    const std::string address = FileWith(film);
    widget->Play(address);
    // The event arrives while the film is still being prepared. It is reported, but the film must
    // start afterwards and finish once more on its own.
    widget->OnFinishPlay();
    ASSERT_TRUE(RunUntil([&] { return calls == "finish start "; }));
    EXPECT_TRUE(Shows(0) && ShowsLawn());
    widget->SetVideoTime(5.95f);
    EXPECT_TRUE(RunUntil([&] { return calls == "finish start finish "; }));
}

TEST_F(VideoTest, ATruncatedFilmFromTheWebPlaysUntilItsLastFrame) {
    TestWebServer server;
    // Half of the bytes are enough to open the film and start it. Playback ends early, within 5
    // seconds instead of 6, and logs a single error.
    server.Answer("/film", {.body = std::string(AsText(film).substr(0, film.size() / 2))});
    ASSERT_TRUE(Starts(server.Url("/film")));
    RunSeconds(5);
    EXPECT_EQ(calls, "start finish ");
    EXPECT_EQ(log.Errors().size(), 1u);
}

TEST_F(VideoTest, AnInvalidFilmIsLoggedOnceAndNeverStarts) {
    // Covers a file that does not exist and two films cut off after 20 and 200 bytes. Seeking and
    // resuming afterwards must neither start playback nor log the same failure again.
    for (const size_t length : {0, 20, 200}) {
        log.Clear();
        widget->Play(length == 0 ? "nowhere.ogv" : FileWith(ByteView(film).first(length)));
        ASSERT_TRUE(RunUntil([&] { return !log.Errors().empty(); }));
        widget->SetVideoTime(1);
        widget->Resume();
        RunSeconds(1);
        EXPECT_EQ(log.Errors().size(), 1u);
    }
    EXPECT_EQ(calls, "");
}

TEST_F(VideoTest, ASeekShowsTheSamePictureAndSoundAsPlayingToThatTime) {
    const std::shared_ptr<Film> played = *Film::Open(film);
    // One film decodes frames 0 to 46 in order, the other jumps to 100 and back. As video frames
    // can build on earlier ones, frame 47 is equal only if the seek restores everything it depends
    // on.
    for (int frame = 0; frame < 47; ++frame) ASSERT_TRUE(played->Decode(frame));
    const std::shared_ptr<Film> sought = *Film::Open(film);
    ASSERT_TRUE(sought->Decode(100));
    EXPECT_TRUE(*sought->Decode(47) == *played->Decode(47));

    Result<VorbisStream> sound = VorbisStream::Open(played->Sound());
    std::vector<int16_t> secondTwo(static_cast<size_t>(sound->SampleRate() * sound->Channels()));
    std::vector<int16_t> afterSeek = secondTwo;
    sound->Read(secondTwo);
    // The second read overwrites the first, so the buffer holds the sound from second 1 to 2, the
    // stretch that Seek(1) should lead to.
    sound->Read(secondTwo);
    ASSERT_TRUE(sound->Seek(1));
    sound->Read(afterSeek);
    EXPECT_TRUE(afterSeek == secondTwo);
}

}  // namespace
