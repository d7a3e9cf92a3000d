/*
 * Plays sounds through the audio manager and checks which sources then play, which player ids come
 * back and what the stored switches say. Each test starts with a fresh manager below the object
 * AudioRoot1. Sounds end as the test moves time on, and a source that has ended no longer counts
 * as playing. Object names carry the audio id and then the player id, so a test can tell which
 * object a sound was given.
 */
#include "foundation/audio/AudioMgr.h"

#include "engine/scene/Scenes.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/ShippedSound.h"

namespace {

using Qelt::kNoPlayId;

constexpr int kHomeMusic = GameAudioID::music_bg_main;
constexpr int kBattleMusic = GameAudioID::music_bg_stage;
constexpr int kClick = GameAudioID::ui_button_click;
constexpr int kMerge = GameAudioID::compound_succeend;

/// Uses the game's real audio table and sounds.
class AudioMgrTest : public EngineTest {
protected:
    // The bundles come first because the manager takes its table and sounds from them.
    AudioMgrTest() {
        LoadShippedBundles();
        AudioMgr::Initialize("AudioRoot1");
    }

    static AudioMgr& Audio() { return *AudioMgr::Instance(); }
    static int Playing(int audioId) { return Audio().GetPlayingSourceInsCount(audioId); }
};

TEST_F(AudioMgrTest, BothSwitchesAreOnAtTheFirstStartAndThenStored) {
    EXPECT_EQ(GamePlayerPrefs::GetInt("Music_Pre_Key"), 1);
    EXPECT_EQ(GamePlayerPrefs::GetInt("Sfx_Pre_Key"), 1);
    // The music key stays stored, so the next Initialize is not a first start. It does not fill in
    // the one absent key, and sound therefore reads as off.
    GamePlayerPrefs::RemoveData("Sfx_Pre_Key");
    Audio().PlayMusic(kHomeMusic);
    AudioMgr::Initialize("NextStart");
    EXPECT_FALSE(Scenes::Find("/AudioRoot1"));
    // The first player has id 0, while the audio id of this music is 13. Getting the audio id back
    // shows that the second Initialize dropped the recorded play id.
    EXPECT_EQ(GameAudioID::GetMusicPlayId(kHomeMusic), kHomeMusic);
    EXPECT_TRUE(Audio().IsPlayMusic());
    EXPECT_FALSE(Audio().IsPlaySound());
}

TEST_F(AudioMgrTest, AllSoundsOfTheTablePlayAndOnlyMusicLoops) {
    for (int id = GameAudioID::ui_panel_common_open; id <= GameAudioID::diamond_in; ++id) {
        Audio().Play(id);
        EXPECT_EQ(Playing(id), 1) << id;
    }
    // Long enough for every sound that does not loop to end, so only music still counts.
    clock.Advance(100);
    for (int id = GameAudioID::ui_panel_common_open; id <= GameAudioID::diamond_in; ++id) {
        EXPECT_EQ(Playing(id), AudioMgr::IsBgMusic(id) ? 1 : 0) << id;
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(AudioMgrTest, TheNewestIdleObjectOfTheGroupIsReused) {
    EXPECT_EQ(Audio().PlaySound(kMerge), 0);
    EXPECT_EQ(Audio().PlaySound(kMerge), 1);
    EXPECT_EQ(Playing(kMerge), 2);
    RunSeconds(1.1);
    // Both merge sounds have ended, but their objects belong to the sound group. Music cannot take
    // one and gets the new player 2, while the click takes player 1, the newer of the two idle
    // ones.
    EXPECT_EQ(Audio().PlayMusic(kHomeMusic), 2);
    EXPECT_EQ(Audio().PlaySound(kClick), 1);
    EXPECT_TRUE(Scenes::Find("/AudioRoot1/SoundObj/AudioObject-4-1"));
    EXPECT_TRUE(Scenes::Find("/AudioRoot1/MusicObj/AudioObject-13-2"));
}

TEST_F(AudioMgrTest, NoPlayIdIsReturnedIfNothingIsPlayed) {
    Audio().SetIsPlaySound(false);
    EXPECT_EQ(Audio().PlaySound(kClick), kNoPlayId);
    EXPECT_EQ(Audio().PlayMusic(0), kNoPlayId);
    EXPECT_EQ(Audio().Play(999), kNoPlayId);
    // The path is passed directly here, so these two cases fail on the path and not on a table
    // row.
    for (const std::string& path : {std::string(), SoundPath("missing")}) {
        EXPECT_EQ(Audio().PlayAduio(kHomeMusic, path, 0, 1, 1, Qelt::AudioPlayMode::Normal, false, false, false),
                  kNoPlayId);
    }
    EXPECT_TRUE(log.Contains("音效配置表错误"));
    // Id 0 shows that none of the refused calls used up a player.
    EXPECT_EQ(Audio().PlayMusic(kHomeMusic), 0);
}

TEST_F(AudioMgrTest, StoppingAnIdDoesNotStopAnotherSoundOnTheReusedObject) {
    const int player = Audio().PlaySound(kClick);
    RunSeconds(0.2);
    // The click has ended by now, so the merge sound gets its object. A late Pause or Stop for the
    // click must find nothing to act on.
    ASSERT_EQ(Audio().PlaySound(kMerge), player);
    Audio().Pause(kClick);
    Audio().Stop(kClick);
    // Stop expects an audio id. A player id passed by mistake must not stop the sound of that
    // player.
    Audio().Stop(/*audioId=*/player);
    EXPECT_EQ(Playing(kMerge), 1);
    Audio().Stop(kMerge);
    EXPECT_EQ(Playing(kMerge), 0);
}

TEST_F(AudioMgrTest, MusicCanChangeWithinAFrameAndAPausedSoundIsStopped) {
    const int player = Audio().PlayMusic(kHomeMusic);
    Audio().Stop(kHomeMusic);
    // The same player is reused at once, and the frame that follows must not apply the earlier
    // Stop to the new music.
    EXPECT_EQ(Audio().PlayMusic(kBattleMusic), player);
    RunFrame();
    const auto source = Scenes::Find("AudioObject-14-0")->GetComponent<SoundSource>();
    EXPECT_TRUE(source->IsPlaying());

    Audio().Pause(kBattleMusic);
    RunFrame();
    // Resume would restart a source that was merely paused. Silence here shows that Pause ended
    // the sound for good.
    source->Resume();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioMgrTest, SwitchingMusicOffStopsOnlyMusicAndSwitchingItOnStartsNothing) {
    Audio().PlayMusic(kHomeMusic);
    Audio().PlaySound(kMerge);
    Audio().ShowMusicAll(false);
    EXPECT_FALSE(GamePlayerPrefs::GetBool("Music_Pre_Key"));
    // Unlike PlaySound with sound switched off, this still returns a play id. The music must
    // nevertheless stay silent when the switch comes on again.
    EXPECT_NE(Audio().Play(kBattleMusic), kNoPlayId);
    Audio().ShowMusicAll(true);
    EXPECT_EQ(Playing(kHomeMusic) + Playing(kBattleMusic), 0);
    EXPECT_EQ(Playing(kMerge), 1);
}

TEST_F(AudioMgrTest, TheMusicIsSofterDuringAFanfare) {
    Audio().PlayMusic(kHomeMusic);
    const auto music = Scenes::Find("AudioObject-13-0")->GetComponent<SoundSource>();
    Audio().PlaySound(GameAudioID::ui_stage_success);
    RunSeconds(1);
    // One second in, the fanfare halves the gain; at three seconds in all, the full gain is back.
    EXPECT_EQ(music->Gain(), 0.5f);
    RunSeconds(2);
    EXPECT_EQ(music->Gain(), 1);
}

TEST_F(AudioMgrTest, PreloadingLeavesNothingPlayingOrRecorded) {
    Audio().PreLoadAudio();
    for (const auto& source : Audio().Owner().GetComponentsBelow<SoundSource>(Among::All)) {
        EXPECT_FALSE(source->IsPlaying());
    }
    EXPECT_THAT(GameAudioID::GetAllMusic(), testing::IsEmpty());
    // The preloaded sounds do not leave an object each: one remains for the whole group.
    EXPECT_EQ(Scenes::Find("SoundObj")->ChildCount(), 1);
}

}  // namespace
