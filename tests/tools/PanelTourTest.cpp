#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

using namespace testing;

class PanelTourTest : public TestWithParam<const char*> {};

TEST_P(PanelTourTest, TheScriptTapsThroughAndBackTwice) {
    const TemporaryFolder folder;
    RunningProgram program(
        folder, {"--scene", "PanelTour", "--size", GetParam(), "--script", SCRIPTS_FOLDER "/panel_tour.txt"});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), ContainsRegex("answered stay.*answered leave"));
    EXPECT_THAT(program.LogSinceStarted(), Not(ContainsRegex("\\[(Error|Exception)\\]")));
}

INSTANTIATE_TEST_SUITE_P(ScreenShapes, PanelTourTest, Values("360x640", "360x800", "480x640"));

}  // namespace
