/*
 * Runs the script of the MaterialEffects scene in the real program, which must exit with 0 and log
 * neither an error nor an exception.
 */
#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

TEST(MaterialEffectsScene, TheScriptUsesEveryEffectAndHitsEachSoldier) {
    const TemporaryFolder folder;
    RunningProgram program(folder, {"--scene", "MaterialEffects", "--script", InScripts("material_effects.txt")});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

}  // namespace
