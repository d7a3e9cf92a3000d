/*
 * Follows a sound source through simulated time and checks when it stops playing. The fixture
 * builds a source that starts on its own with a clip of one second, so the expected ends below are
 * the rest of that second. Pausing, pitch, looping and activity shift or prevent the end. Two
 * further tests check the gain over distance and a damaged file.
 */
#include "engine/audio/SoundSource.h"

#include "engine/content/Content.h"
#include "engine/loop/Application.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedSound.h"

namespace {

class SoundSourceTest : public EngineTest {
protected:
    SoundSourceTest() {
        AddContent("Assets/one_second.ogg", AsText(ShippedSound("merge").view));
        source =
            Build(R"({"components": {"SoundSource": {"clip": "Assets/one_second.ogg", "playsWhenEnabled": true}}})")
                ->GetComponent<SoundSource>();
    }

    // Brackets the end within 0.05 seconds on either side, so both an early and a late stop fail.
    void ExpectEndAfter(double seconds) {
        RunSeconds(seconds - 0.05);
        EXPECT_TRUE(source->IsPlaying());
        RunSeconds(0.1);
        EXPECT_FALSE(source->IsPlaying());
    }

    Ref<SoundSource> source;
};

TEST_F(SoundSourceTest, PlaysInRealTimeWhileTheGameIsPaused) {
    Time::SetScale(0);
    ExpectEndAfter(1);
}

TEST_F(SoundSourceTest, InTheBackgroundItPausesAndIsPlayingStaysTrue) {
    RunSeconds(0.2);
    Application::SetPaused(true);
    RunSeconds(3);
    EXPECT_TRUE(source->IsPlaying());
    Application::SetPaused(false);
    ExpectEndAfter(0.8);
}

TEST_F(SoundSourceTest, PauseAndPitchChangeTheEnd) {
    RunSeconds(0.2);
    source->Pause();
    RunSeconds(3);
    EXPECT_FALSE(source->IsPlaying());
    source->Resume();
    source->SetPitch(2);
    // 0.8 seconds of the clip are left, and pitch 2 plays them in 0.4. Unlike in the background,
    // `IsPlaying` is false during `Pause`.
    ExpectEndAfter(0.4);
}

TEST_F(SoundSourceTest, AfterLoopingIsSwitchedOffTheClipPlaysToItsEnd) {
    source->SetLoops(true);
    // Half of the sixth round has been played, so 0.5 seconds remain.
    RunSeconds(5.5);
    source->SetLoops(false);
    ExpectEndAfter(0.5);
    source->SetLoops(true);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundSourceTest, AnInactiveSourceStopsAndCannotStart) {
    // Otherwise the activation below would start the clip by itself and hide whether the earlier
    // `Play` was remembered.
    source->playsWhenEnabled = false;
    source->Owner().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    source->Owner().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundSourceTest, APositionalSourceFadesWithItsDistanceFromTheListener) {
    Build(R"({"position": [100, 0, 0], "components": {"SoundListener": {}}})");
    source->positional = true;
    source->SetVolume(0.8f);
    // The gain is full up to 15 and zero from 80. At 47.5, the middle of both, half of 0.8 is
    // left. The listener is away from the origin, so distances must be measured from it.
    for (const auto& [distance, gain] : {std::pair(0.f, 0.8f), {15, 0.8f}, {47.5f, 0.4f}, {80, 0}, {500, 0}}) {
        source->Owner().SetPosition({100, 0, distance});
        EXPECT_FLOAT_EQ(source->Gain(), gain) << distance;
    }
}

TEST_F(SoundSourceTest, ADamagedFileIsLoggedAndReturnsNoClip) {
    AddContent("Assets/broken.ogg", "OggS");
    EXPECT_FALSE(Content::Load<SoundClip>("Assets/broken.ogg"));
    EXPECT_TRUE(log.Contains("not an Ogg Vorbis file"));
}

}  // namespace
