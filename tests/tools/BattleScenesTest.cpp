/*
 * Runs the battle tour in the real program and reads the course of the fight from its log. The
 * full army counts must appear before the end of the battle and twice after it, and the battle may
 * end only once.
 */
#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

using testing::ContainsRegex;
using testing::Not;

TEST(BattleScenesTest, TheTourFightsToTheEndAndRestoresBothArmies) {
    const TemporaryFolder folder;
    RunningProgram program(folder,
                           {"--scene", "Battle", "--size", "180x320", "--script", InScripts("battle_tour.txt")});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), ContainsRegex("108 against 105.*Battle over.*108 against 105.*108 against 105"));
    EXPECT_THAT(program.Log(), Not(ContainsRegex("Battle over.*Battle over")));
    EXPECT_THAT(program.LogSinceStarted(), Not(ContainsRegex("\\[(Error|Exception)\\]")));
}

}  // namespace
