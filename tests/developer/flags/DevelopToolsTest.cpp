/*
 * Operates the developer list as a user would, by tapping its lines, and reads the texts of its
 * active labels. A tap on the frame rate opens the list, a tap on a line with choices shows them,
 * and a tap on a choice applies it. The tests then look at the label, the stored setting and the
 * object concerned. Buttons added from outside take the same path.
 */
#include "developer/flags/DevelopTools.h"

#include "core/localization/LocalizationMgr.h"
#include "core/quality/GameQuality.h"
#include "developer/flags/StatusColors.h"
#include "engine/device/Device.h"
#include "engine/loop/Application.h"
#include "engine/storage/Settings.h"
#include "engine/ui/pointer/UiHits.h"
#include "map/hosts/MapMgr.h"
#include "tests/support/map/ShippedMapTest.h"

namespace Qelt {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

class DevelopToolsTest : public ShippedMapTest {
protected:
    DevelopToolsTest() {
        // A device name that is itself an address gives the IP line a known text on any machine.
        Device::Facts().name = "10.0.0.5";
        // Simulates the boot, whose frames take no time.
        for (int frame = 0; frame < 50; ++frame) Application::RunFrame();
        Build(R"({"name": "Tools", "components": {"DevelopTools": {}}})");
        RunFrames(2);
    }

    // Only active labels are read, so a closed list yields just the frame rate.
    static std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        for (const Ref<Text>& label : Named("Tools")->GetComponentsBelow<Text>(Among::Active))
            lines.push_back(label->GetText());
        return lines;
    }

    // The list and the test share the item, so the test can see what a callback changed.
    static std::shared_ptr<DTButtonItem> AddItem(DTButtonItem item) {
        const auto shared = std::make_shared<DTButtonItem>(std::move(item));
        DevelopTools::AddButtonItem(shared);
        return shared;
    }
};

TEST_F(DevelopToolsTest, ATapOnTheFrameRateOpensAndClosesTheList) {
    // The rate needs some time to be measured before it is shown.
    RunSeconds(1.5);
    EXPECT_THAT(Lines(), ElementsAre("Fps: 60.0"));
    EXPECT_EQ(Application::FrameCap(), 45);

    DevelopTools::Server = "gate-3";
    TapOn("Fps");
    // The address is not there at once but arrives some frames later.
    ASSERT_TRUE(RunUntil([] { return TextOf("IP").find("10.") != std::string::npos; }));
    EXPECT_THAT(Lines(), ElementsAre(StartsWith("Fps: "), "Version: 1.0.0,Server: gate-3", "IP:  10.0.0.5:0",
                                     "Screen resolution: 360 * 640", StartsWith("Quality: "), "LightShadows: None",
                                     "Env: Beta", "Localization:enable"));
    LoadWorld();
    // The open list takes up the lines about the map without being closed first.
    EXPECT_THAT(Lines()[3], testing::MatchesRegex("Height: [0-9.]+ , Fov: [0-9.]+"));
    EXPECT_EQ(Lines()[5], "LOD: 0");

    TapOn("Fps");
    EXPECT_EQ(Lines().size(), 1u);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(DevelopToolsTest, TheFrameRatesColourShowsItsQuality) {
    // Both limits are tested: 45 is already green and 25 still red, with yellow strictly between
    // them.
    const std::pair<float, Color> cases[] = {
        {45, StatusColors::kGreen},
        {44.9f, StatusColors::kYellow},
        {25.1f, StatusColors::kYellow},
        {25, StatusColors::kRed}};
    for (const auto& [fps, color] : cases) EXPECT_EQ(DevelopTools::GetFpsStyle(fps).color, color) << fps;
}

TEST_F(DevelopToolsTest, ChoicesAreAppliedAndStored) {
    TapOn("Fps");
    TapOn("Quality");
    TapOn("LowQuality");
    EXPECT_EQ(GameQuality::Quality(), 1);
    EXPECT_EQ(TextOf("Quality"), "Quality: LowQuality");
    TapOn("Quality");
    // The second tap on the line removes its choices again.
    EXPECT_FALSE(Named("LowQuality"));

    Settings::SetInt("EntranceType", 2);
    TapOn("Env");
    EXPECT_EQ(TextOf("Env"), "Env: Dev");
    TapOn("Gold");
    EXPECT_EQ(Settings::GetInt("EntranceType"), 3);
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::Contains("Setting Environment to 3"));

    TapOn("Localization");
    // Disabling localization means showing the keys, so the setting is the opposite of the word
    // tapped. The default of -1 tells a stored 0 from no entry.
    for (const bool showsKeys : {true, false}) {
        TapOn(showsKeys ? "disable" : "enable");
        EXPECT_EQ(Localization::LocalizationMgr::ShowLCKey, showsKeys);
        EXPECT_EQ(Settings::GetInt("ShowLCKey", -1), showsKeys);
    }
}

TEST_F(DevelopToolsTest, ShadowSettingsApplyToTheSunIfThereIsOne) {
    // Without a light the choice only changes the label. The last tap closes the choices, so that
    // the next one opens them and reads the state anew.
    for (const char* line : {"Fps", "LightShadows", "Soft", "LightShadows"}) TapOn(line);
    EXPECT_EQ(TextOf("LightShadows"), "LightShadows: Soft");

    const Ref<Light> sun = SceneObject::Create("Directional Light")->AddComponent<Light>();
    TapOn("LightShadows");
    // The label now follows the light, which has no shadows yet, and forgets the earlier Soft.
    EXPECT_EQ(TextOf("LightShadows"), "LightShadows: None");
    TapOn("Hard");
    EXPECT_EQ(sun->Shadows(), LightShadows::Hard);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(DevelopToolsTest, AddedButtonsShowTheirValuesAndAreCalled) {
    int level = 1;
    // A null item is ignored and adds no line.
    DevelopTools::AddButtonItem(nullptr);
    AddItem({.Description = "Grid", .Value = "off", .Callback = [](DTButtonItem& item) { item.Value = "on"; }});
    // The function takes precedence over the fixed value, so "unseen" does not appear. This item
    // has no callback, and a tap on it must still be harmless.
    AddItem({.Description = "Level", .Value = "unseen", .valueFunc = [&] { return std::to_string(level); }});
    TapOn("Fps");
    EXPECT_EQ(TextOf("Grid"), "Grid: off");

    level = 2;
    TapOn("Level");
    TapOn("Grid");
    EXPECT_EQ(TextOf("Grid"), "Grid: on");
    EXPECT_EQ(Lines().back(), "Level: 2");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(DevelopToolsTest, ScrollingALongListDoesNotMoveTheMap) {
    LoadWorld();
    std::shared_ptr<DTButtonItem> last;
    // Thirty items make the list longer than the screen, so the last one starts below its lower
    // edge.
    for (int number = 0; number < 30; ++number) {
        last = AddItem({.Description = "Tool" + std::to_string(number),
                        .Callback = [](DTButtonItem& item) { item.Value = "used"; }});
    }
    TapOn("Fps");
    ASSERT_LT(UiHits::ScreenPointOf(*Named("Tool29"))->y, 0);

    const Vector3 lookAt = Map::MapMgr::GetLookAtPosition();
    Drag({250, 100}, {250, 500});
    // Waits until any movement after the drag has ended, since the map could still glide on.
    RunSeconds(2);
    EXPECT_EQ(Map::MapMgr::GetLookAtPosition(), lookAt);
    TapOn("Tool29");
    EXPECT_EQ(last->Value, "used");
}

}  // namespace
}  // namespace Qelt
