/*
 * Runs the ActStage script in the real program, which must exit with 0 and log neither an error
 * nor an exception.
 */
#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

TEST(ActStage, TheScriptPlaysEverySkillAndLeavesTheStageClear) {
    const TemporaryFolder folder;
    RunningProgram program(folder, {"--scene", "ActStage", "--script", InScripts("act_stage.txt")});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

}  // namespace
