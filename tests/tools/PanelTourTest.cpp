/*
 * Plays the panel tour in the real program at three screen sizes, once with the stored script and
 * once with a script written here.
 */
#include <gmock/gmock.h>

#include "base/Format.h"
#include "tests/support/RunningProgram.h"

namespace {

using namespace testing;

class PanelTourTest : public TestWithParam<const char*> {};

TEST_P(PanelTourTest, TheScriptOpensAndClosesAllPanelsTwice) {
    const TemporaryFolder folder;
    RunningProgram program(folder,
                           {"--scene", "PanelTour", "--size", GetParam(), "--script", InScripts("panel_tour.txt")});
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), ContainsRegex("answered stay.*answered leave"));
    EXPECT_THAT(program.LogSinceStarted(), Not(ContainsRegex("\\[(Error|Exception)\\]")));
}

TEST_P(PanelTourTest, ATapBesideABoxDoesNotCloseThePanels) {
    const TemporaryFolder folder;
    std::string script;
    for (const char* control : {"Speech", "BtnClose", "TourGate(Clone)/Root/Buttons/Next",
                                "TourCamp(Clone)/Root/Buttons/Next", "Buttons/Ask"})
        script += Format("await {0}\ntap {0}\n", control);
    // The tap at 5 5 lands beside the box. BtnGoldM1 can be tapped afterwards only if the box is
    // still there, and then the panel below must come back.
    script += "await BtnGoldM1\ntap 5 5\ntap BtnGoldM1\nawait Buttons/Ask\nquit\n";
    RunningProgram program(folder, {"--scene", "PanelTour", "--size", GetParam(), "--script",
                                    folder.Write("script.txt", script).string()});
    EXPECT_EQ(program.Status(), 0) << program.Log();
}

INSTANTIATE_TEST_SUITE_P(ScreenShapes, PanelTourTest, Values("360x640", "360x800", "480x640"));

}  // namespace
