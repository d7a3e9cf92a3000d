// Tests the shipped tables and levels in real battles.

#include "base/Format.h"
#include "bench/player/SimulatedPlayer.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "tests/support/EngineTest.h"

namespace {

using Balance = EngineTest;

TEST_F(Balance, APlayerWhoBuysAndMergesWinsTheFirstFifteenLevelsWithoutWaiting) {
    // The fixed seed makes the battles the same in each run, so a failure points to a change of
    // the tables, levels or rules.
    SimulatedPlayer player(/*seed=*/1, {});

    for (int number = 1; number <= 15; ++number) {
        const SimulatedPlayer::Level level = player.Play();
        ASSERT_EQ(player.CurrentLevel(), number + 1);
        EXPECT_EQ(level.minutesWaited, 0) << number;
        // Up to level 10 the first fight must win. Later levels may take several, and the last
        // fight is the one that passes the level.
        EXPECT_TRUE(number > 10 || level.fights.size() == 1) << number;
        EXPECT_LT(level.fights.back().seconds, 60) << number;
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(Balance, APlayerWhoNeverBuysCannotPassLevelTen) {
    SimulatedPlayer player(/*seed=*/1, {.buysUntil = 0});

    // The work is done in the condition: the player goes on until a fight is lost or level 10 is
    // passed.
    while (player.CurrentLevel() <= 10 && player.Play().fights.back().won) {
    }

    EXPECT_LE(player.CurrentLevel(), 10);
}

TEST_F(Balance, TheFirstLevelIsWonWithoutATapAndLastsTenSeconds) {
    const BattleOutcome outcome = BattleRunner().Fight({.board = *ParseBoard("2:102001,3:102001,4:102001")}, 1);

    EXPECT_EQ(outcome.winner, SpriteCampEnum::CAMP_SELF);
    EXPECT_GE(outcome.seconds, 10);
}

TEST_F(Balance, AMergedArmyBeatsTheTwoOriginalArmies) {
    BattleRunner runner;
    // Goes through the kinds in steps of 1000, from 101004 to 102004 and so on, and ends at the
    // first number without a row.
    for (int kind = 1, merged = 101004; Cfg::C::CArmyCfg::I(merged); ++kind, merged += 1000) {
        std::string twins = "3";
        // Writes twice the merged army's count, three soldiers to a line. Four soldiers of kind 1
        // give the lines "3", "1,1,1" and "1".
        for (int soldier = 0; soldier < 2 * Cfg::C::CArmyCfg::I(merged)->ArmyCount(); ++soldier) {
            twins += Format("{0}{1}", soldier % 3 == 0 ? "\n" : ",", kind);
        }

        const Practice duel{.board = *ParseBoard(Format("3:{0}", merged)), .levelText = twins, .difficulty = 1};

        int victories = 0;
        for (uint32_t seed = 1; seed <= 5; ++seed)
            victories += runner.Fight(duel, seed).winner == SpriteCampEnum::CAMP_SELF;
        // Chance may cost the merged army one of the five battles.
        EXPECT_GE(victories, 4) << "kind " << kind;
    }
}

}  // namespace
