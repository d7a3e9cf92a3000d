// These scripts check the scenes themselves, so a run without errors is sufficient.

#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

struct SceneScript {
    const char* scene;
    const char* script;
    /// Must be the full size if the script taps by pixels.
    const char* size;
};

// GoogleTest finds this overload by argument-dependent lookup and uses it to describe the
// parameter. Without it, a failing case would be reported as the raw bytes of three pointers.
void PrintTo(const SceneScript& run, std::ostream* out) { *out << run.scene; }

class SceneScriptsTest : public testing::TestWithParam<SceneScript> {};

TEST_P(SceneScriptsTest, RunsToTheEndWithoutErrors) {
    const auto [scene, script, size] = GetParam();
    const TemporaryFolder folder;
    RunningProgram program(folder, {"--scene", scene, "--size", size, "--script", InScripts(script)});
    // The status and the log are checked separately, so an error that is only logged still fails
    // the test.
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

// The empty first argument leaves the suite name without a prefix. Cases are numbered in the order
// of this list, so inserting one renumbers those after it.
INSTANTIATE_TEST_SUITE_P(, SceneScriptsTest,
                         testing::Values(SceneScript{"Widgets", "widgets_tour.txt", "720x1280"},
                                         SceneScript{"ActStage", "act_stage.txt", "360x640"},
                                         SceneScript{"Shadows", "shadows.txt", "360x640"},
                                         SceneScript{"DayAndNight", "day_and_night.txt", "360x640"},
                                         SceneScript{"MaterialEffects", "material_effects.txt", "360x640"}));

}  // namespace
