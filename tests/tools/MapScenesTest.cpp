/*
 * Plays map scripts in the real program through ExpectQuietRun, which requires an exit with 0, a
 * log line that matches a pattern and no logged error or exception.
 */
#include <gmock/gmock.h>

#include "tests/support/RunningProgram.h"

namespace {

void ExpectQuietRun(const std::vector<std::string>& options, const std::string& line) {
    const TemporaryFolder folder;
    RunningProgram program(folder, options);
    EXPECT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), testing::ContainsRegex(line));
    EXPECT_THAT(program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

TEST(MapScenes, TheFlightPassesAllHeights) {
    // The dots also match any character. The end [1-9] requires a count that does not start with
    // 0, so "2/0" fails and "2/14" passes.
    ExpectQuietRun({"--scene", "WorldMap", "--script", InScripts("map_flight.txt")},
                   "height=6500.0 zoom=8.00 LayerGround=2/[1-9]");
}

TEST(MapScenes, TheTourVisitsCitiesMarchesAndTheBridge) {
    ExpectQuietRun({"--scene", "WorldMap", "--script", InScripts("map_tour.txt")},
                   "height=6500.0 .*LayerDynamicObject=2/[1-9]");
}

TEST(MapScenes, EveryDeveloperToolIsShown) {
    ExpectQuietRun({"--scene", "MapTools", "--script", InScripts("map_tools.txt")}, "Tool SaveData");
}

TEST(MapScenes, ToolsMoveTheCameraAndRestoreItWhileTheGameTimeIsStopped) {
    const TemporaryFolder folder;
    // The script chooses the first speed, then moves the camera with one tool and on with another.
    // The last tap switches Volcano off, after which the view must be back at x=5160, z=2045 and
    // height 15.
    const std::string script = folder.Write("crowd.txt", R"(until Map view:
tap Fps
await Overlay
tap Overlay
tap Fps
await SpeedChoice
tap SpeedChoice
tap SpeedChoice/List/0
tap CloseOverlay
tap Fps
await Volcano
tap Volcano
until height=1500.0
tap City
until Map view:
tap Volcano
until Map view: x=5160.0 z=2045.0 height=15.0
quit
)");
    ExpectQuietRun({"--scene", "MapTools", "--size", "360x640", "--script", script}, "Tool Volcano: off");
}

TEST(MapScenes, EachHostShowsTheSeaAtTheMapsCorner) {
    for (const std::string scene : {"MapOffline", "MapModule"}) {
        // Each scene gets a folder of its own, so nothing stored by the first can affect the
        // second.
        const TemporaryFolder folder;
        const std::string script = folder.Write("rest.txt", "until Map view:\nquit\n");
        ExpectQuietRun({"--scene", scene, "--script", script},
                       "Map view: x=0.0 z=0.0 height=40.0 .*LayerGround=0/[1-9]");
    }
}

}  // namespace
