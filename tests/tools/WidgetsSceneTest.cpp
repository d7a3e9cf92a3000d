/*
 * Plays the widgets tour without passing a size, and requires exit status 0 and a log without
 * Error or Exception tags.
 */
#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

TEST(WidgetsScene, TheTourUsesEveryPageAndPlaysTheFilmToItsEnd) {
    const TemporaryFolder folder;
    RunningProgram program(folder, {"--scene", "Widgets", "--script", InScripts("widgets_tour.txt")});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

}  // namespace
