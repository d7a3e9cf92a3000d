/*
 * Fights whole battles through a runner and compares their outcome, either as one line of text or
 * by the winning camp. The number passed beside the practice influences the course of a battle, so
 * equal arguments must give an equal line, with or without drawing and sound.
 */
#include "core/scenes/GameInstance.h"
#include "foundation/audio/AudioMgr.h"
#include "tests/battle/rules/BattleTest.h"
#include "tests/support/DrawingTest.h"

namespace {

using testing::IsEmpty;

/// This result changes with the rules, the agents' steering and the first rows of the soldiers' tables. After an
/// intended change, copy the new line from the failed test.
constexpr char kBattleOfAllKinds[] = "defeat in 32.0 s, 0 of 58 against 7 of 42, fingerprint 333dc7d7";

Practice AllKinds() { return {.board = MixedBoard(12, 1), .levelText = MixedLevel(42, 1), .difficulty = 1}; }

using WholeBattleTest = BattleTest;

TEST_F(WholeBattleTest, TheSameBattleEndsTheSameWayAfterOtherBattles) {
    EXPECT_EQ(runner.Fight(AllKinds(), 1).ToString(), kBattleOfAllKinds);
    EXPECT_NE(runner.Fight(AllKinds(), 2).ToString(), kBattleOfAllKinds);
    // Repeats the first battle after a different one, which would expose state that is carried
    // over.
    EXPECT_EQ(runner.Fight(AllKinds(), 1).ToString(), kBattleOfAllKinds);
    EXPECT_THAT(log.Errors(), IsEmpty());
    EXPECT_TRUE(std::filesystem::is_empty(persistentFolder.Path()));
}

TEST_F(WholeBattleTest, TheFirstArmiesWinTheFirstLevel) {
    EXPECT_EQ(runner.Fight({.board = *ParseBoard("2:102001,3:102001,4:102001")}, 1).winner, SpriteCampEnum::CAMP_SELF);
}

TEST_F(WholeBattleTest, ACrowdThatBlocksItsOwnWayToTheFlankStillFights) {
    PlayerArmy::Board board;
    board.fill(Army(Snip, 11));
    EXPECT_EQ(runner.Fight({.board = board, .level = 235}, 315983).winner, SpriteCampEnum::CAMP_SELF);
}

using WatchedBattleTest = DrawingTest;

TEST_F(WatchedBattleTest, DrawingAndSoundDoNotAffectTheBattle) {
    BattleRunner runner;
    AudioMgr::Initialize("AudioRoot");
    AudioMgr::Instance()->SetIsPlaySound(true);
    camera->SetEnabled(false);
    // The battle's own camera replaces the fixture's. It is set back 30 units along its line of
    // sight, which keeps (6, 0, 0) in the middle of the picture.
    camera = Game::Config::GameInstance::MainCamera();
    camera->SetEnabled(true);
    camera->orthographicSize = 8;
    camera->Owner().SetPosition(Vector3{6, 0, 0} - camera->Owner().Forward() * 30);
    Graphics::SetDrawingEachFrame(true);

    int sounds = 0;
    runner.eachFrame = [&](float) {
        // Adds up per frame, so one sound that plays for ten frames counts ten times; the test
        // needs only more than zero.
        sounds += AudioMgr::Instance()->GetPlayingSourceInsCount(Cfg::C::CArmySkillCfg::I(1)->AttackEffectSound());
    };
    EXPECT_EQ(runner.Fight(AllKinds(), 1).ToString(), kBattleOfAllKinds);
    EXPECT_GT(Graphics::GetStatistics().paintedFrames, 100);
    EXPECT_GT(sounds, 0);
}

}  // namespace
