/*
 * Checks how the audio manager hands out a small pool of sound objects and takes them back. The
 * tests start a sound of one second, move the clock on and then look at the returned id, the sound
 * source behind it or the count of playing sounds. Finished and stopped sounds are cleared in a
 * frame and not at once, so many checks need one or two frames first. Sound objects may also
 * vanish with the parent they were attached to, and the pool has to recover from that.
 */
#include "foundation/audio/AudioManager.h"

#include "engine/loop/Application.h"
#include "engine/scene/Scenes.h"
#include "foundation/audio/AudioMgr.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/ShippedSound.h"

namespace Qelt {
namespace {

class AudioManagerTest : public EngineTest {
protected:
    AudioManagerTest() {
        LoadShippedBundles();
        // The capacity of 2 lets a third sound exhaust the pool, and the factor turns a volume of
        // 1 into 0.5.
        Build(R"({"name": "Audio", "components": {"AudioManager": {"capacity": 2, "volumeScaleFactor": 0.5}}})");
    }

    static AudioManager& Manager() { return *AudioManager::Instance(); }
    // Relies on the object names, which end in the play id.
    static Ref<SoundSource> SourceOf(int id) {
        return Scenes::Find("AudioObject-0-" + std::to_string(id))->GetComponent<SoundSource>();
    }
    int Play(AudioPlayMode mode, Ref<SceneObject> parent = {}) const {
        return Manager().Play(oneSecond, /*time=*/0, /*volume=*/1, /*speed=*/1, mode, /*is3DAudio=*/false, parent);
    }

    const std::string oneSecond = SoundPath("merge");
};

TEST_F(AudioManagerTest, PlaysUpToItsCapacityAndReusesObjectsAfterTheirTime) {
    EXPECT_EQ(Play(AudioPlayMode::Normal), 0);
    EXPECT_EQ(Play(AudioPlayMode::Normal), 1);
    EXPECT_EQ(Play(AudioPlayMode::Normal), kNoPlayId);
    EXPECT_THAT(log.Errors(), testing::ElementsAre("[AudioManager] Not any available audio object."));
    EXPECT_EQ(SourceOf(0)->Volume(), 0.5f);

    Manager().Pause(1);
    EXPECT_FALSE(SourceOf(1)->IsPlaying());
    clock.Advance(1.1);
    RunFrame();
    // The first frame after the end still counts both sounds. The second one releases them,
    // including the paused one.
    EXPECT_EQ(Manager().PlayingAudiosCount(), 2);
    RunFrame();
    EXPECT_EQ(Manager().PlayingAudiosCount(), 0);
}

TEST_F(AudioManagerTest, UniqueKeepsAPlayingSoundAndPreemptiveRestartsIt) {
    for (const AudioPlayMode mode : {AudioPlayMode::Unique, AudioPlayMode::Preemptive}) {
        const int id = Play(mode);
        RunSeconds(0.6);
        EXPECT_EQ(Play(mode), id);
        RunSeconds(0.6);
        // After 1.2 seconds the untouched sound is over, while the one restarted at 0.6 has played
        // for only 0.6.
        EXPECT_EQ(SourceOf(id)->IsPlaying(), mode == AudioPlayMode::Preemptive);
    }
}

TEST_F(AudioManagerTest, ADragSoundRestartsOnlyFromTheGivenProgressOn) {
    for (const double waited : {0.3, 0.5}) {
        const int id = Manager().PlayPreemptive(oneSecond, /*time=*/0, /*progress=*/0.4f);
        RunSeconds(waited);
        EXPECT_EQ(Manager().PlayPreemptive(oneSecond, /*time=*/0, /*progress=*/0.4f), id);
        RunSeconds(0.9);
        // At 0.3 the sound is short of the progress of 0.4, plays on and is over at 1.2. At 0.5 it
        // restarts and is still playing 0.9 later.
        EXPECT_EQ(SourceOf(id)->IsPlaying(), waited > 0.4);
    }
}

TEST_F(AudioManagerTest, ASoundThatHasJustEndedPlaysAgain) {
    for (const AudioPlayMode mode : {AudioPlayMode::Unique, AudioPlayMode::Preemptive}) {
        Play(mode);
        clock.Advance(1.1);
        RunFrame();
        // The ended sound may still be counted here, but it must not pass for a playing one. The
        // next frame must not take the new sound away either.
        const int id = Play(mode);
        RunFrame();
        EXPECT_TRUE(SourceOf(id)->IsPlaying());
    }
}

TEST_F(AudioManagerTest, ASoundThatWasDestroyedWithItsParentPlaysAgain) {
    for (const AudioPlayMode mode : {AudioPlayMode::Unique, AudioPlayMode::Preemptive}) {
        const Ref<SceneObject> parent = SceneObject::Create("Button");
        Play(mode, parent);
        DestroyNow(parent);
        EXPECT_TRUE(SourceOf(Play(mode))->IsPlaying());
        RunFrames(2);
        // The entry of the destroyed object has to disappear, leaving just the new sound.
        EXPECT_EQ(Manager().PlayingAudiosCount(), 1);
        // Empties the pool for the next mode.
        Manager().StopAll();
        RunFrame();
    }
}

TEST_F(AudioManagerTest, NoWayOfStoppingReleasesAnObjectTwice) {
    const int id = Play(AudioPlayMode::Normal);
    Manager().StopAll();
    Manager().StopAll();
    // A stopped sound is still counted until the next frame.
    EXPECT_EQ(Manager().PlayingAudiosCount(), 1);
    Manager().Stop(id);
    Manager().Stop(id);

    // Object 0 was given back behind the unused object 1, so 1 comes first. Had it been given back
    // twice, the third play would get an id as well.
    EXPECT_EQ(Play(AudioPlayMode::Normal), 1);
    EXPECT_EQ(Play(AudioPlayMode::Normal), 0);
    EXPECT_EQ(Play(AudioPlayMode::Normal), kNoPlayId);
    RunFrame();
    EXPECT_EQ(Manager().PlayingAudiosCount(), 2);
}

TEST_F(AudioManagerTest, RefusedSoundsDoNotOccupyAnObject) {
    EXPECT_EQ(Manager().Play(""), kNoPlayId);
    EXPECT_EQ(Manager().Play(SoundPath("missing")), kNoPlayId);
    // The value 3 stands for a mode that the manager does not know.
    EXPECT_EQ(Play(static_cast<AudioPlayMode>(3)), kNoPlayId);
    Manager().enable = false;
    EXPECT_EQ(Play(AudioPlayMode::Normal), kNoPlayId);
    EXPECT_EQ(Manager().PlayingAudiosCount(), 0);
}

TEST_F(AudioManagerTest, ThePlayersSwitchAppliesToWidgetsToo) {
    AudioMgr::Initialize("Game");
    for (const bool isOn : {false, true}) {
        // The switch belongs to AudioMgr, yet it must also silence sounds played through
        // AudioManager.
        AudioMgr::Instance()->ShowSoundAll(isOn);
        EXPECT_EQ(Play(AudioPlayMode::Normal) != kNoPlayId, isOn);
    }
}

TEST_F(AudioManagerTest, ASoundContinuesAfterTheGameWasInTheBackground) {
    const int id = Play(AudioPlayMode::Normal);
    RunSeconds(0.5);
    Application::SetPaused(true);
    // These 100 seconds pass while paused and must not count. The sound has then played 0.9
    // seconds at the first check and 1.1 at the second.
    clock.Advance(100);
    RunFrame();
    Application::SetPaused(false);
    RunSeconds(0.4);
    EXPECT_TRUE(SourceOf(id)->IsPlaying());
    RunSeconds(0.2);
    EXPECT_EQ(Manager().PlayingAudiosCount(), 0);
}

TEST_F(AudioManagerTest, ALoopThatWasDestroyedWithItsParentIsReleased) {
    const Ref<SceneObject> parent = SceneObject::Create("Soldier");
    const auto playLoop = [&](Ref<SceneObject> under) {
        return Manager().Play(oneSecond, 0, 1, 1, AudioPlayMode::Normal, false, under, /*isLoop=*/true);
    };
    const int lasting = playLoop({});
    playLoop(parent);
    // Twice the length of the sound, so only looping keeps both objects in use.
    RunSeconds(2);
    EXPECT_EQ(Manager().PlayingAudiosCount(), 2);
    DestroyNow(parent);
    RunFrames(2);
    EXPECT_EQ(Manager().PlayingAudiosCount(), 1);
    EXPECT_TRUE(SourceOf(lasting)->IsPlaying());
}

TEST_F(AudioManagerTest, AnObjectThatWasDestroyedWithItsParentIsCreatedAgain) {
    const Ref<SceneObject> parent = SceneObject::Create("Soldier");
    Play(AudioPlayMode::Normal, parent);
    Destroy(parent);
    RunSeconds(1.1);
    Play(AudioPlayMode::Normal);
    // Two sounds need the whole pool, so one of them depends on a replacement for the destroyed
    // object.
    EXPECT_TRUE(SourceOf(Play(AudioPlayMode::Normal))->IsPlaying());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
}  // namespace Qelt
