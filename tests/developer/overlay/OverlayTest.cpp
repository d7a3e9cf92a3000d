#include <set>

#include "base/Format.h"
#include "core/quality/GameQuality.h"
#include "developer/flags/DevelopTools.h"
#include "developer/overlay/DebugSceneStart.h"
#include "developer/overlay/UIDebugGraphic.h"
#include "developer/overlay/panels/VisibilityPanels.h"
#include "engine/device/Device.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/loop/Time.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"
#include "game/screens/bars/UIMain.h"
#include "map/hosts/MapMgr.h"
#include "net/link/GameTime.h"
#include "tests/support/map/ShippedMapTest.h"
#include "ui/panels/WndMgr.h"

namespace Qelt::TechArtTool {
namespace {

using Map::MapMgr;
using testing::IsEmpty;

/// Opens the shipped overlay.
class OverlayTest : public ShippedMapTest {
protected:
    void Open() {
        Device::Facts().name = "192.168.0.7";
        Build(R"({"name": "Tools", "components": {"DebugSceneStart": {}}})");
        RunFrame();
        Request();
    }

    void OpenOverWorld() {
        LoadWorld();
        Open();
    }

    void Request() {
        MapMgr::InvokePopupDebugUIEvent();
        RunFrames(2);
    }

    void Choose(const std::string& dropdown, const std::string& option) {
        // Widgets ignore taps for a moment after they appear.
        constexpr int kMoment = 30;
        RunFrames(kMoment);
        TapOn(dropdown);
        RunFrames(kMoment);
        TapOn(dropdown + "/List/" + option);
    }

    /// The part of the screen above the overlay.
    static Picture MapPicture() { return Graphics::ReadScreen({0, 240, 360, 400}); }

    /// The visible sprites of the ring.
    static std::set<std::string> BorderSprites() {
        std::set<std::string> names;
        for (const auto& part : Named("LayerCircleBorder")->GetComponentsBelow<SpriteRenderer>(Among::Active))
            names.insert(part->sprite->Name());
        return names;
    }

    void SaveAs(std::string_view name) {
        Named("FileName")->GetComponent<InputField>()->SetText(name);
        TapOn("Screenshot");
    }
};

TEST_F(OverlayTest, OpensWithTheGraphicPageAndLaterWithTheLastPage) {
    Open();
    const Ref<UIDebugGraphic> overlay = DebugSceneStart::uiDebug;
    EXPECT_TRUE(Named("GraphicPage"));
    EXPECT_FALSE(Named("CapturePage") || Named("InfoPage") || Named("Spare") || Named("BringBack"));

    TapOn("tab-Capture");
    Request();
    EXPECT_FALSE(Named("Menu"));
    Request();
    EXPECT_EQ(DebugSceneStart::uiDebug, overlay);
    EXPECT_TRUE(Named("CapturePage"));
    EXPECT_FALSE(Named("GraphicPage") || Named("InfoPage"));

    TapOn("CloseOverlay");
    EXPECT_FALSE(Named("Menu"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(OverlayTest, TheValuesFollowTheMap) {
    OpenOverWorld();
    RunSeconds(1);
    EXPECT_EQ(TextOf("FrameRate/Line"), "60.00 / 45");
    EXPECT_EQ(TextOf("CameraHeight/Line"), "15 / 6500 (LOD : 0)");
    const std::string drawCalls = TextOf("DrawCalls/Line");
    EXPECT_THAT(drawCalls, testing::MatchesRegex("[1-9][0-9]* / [0-9]+"));

    LookAt(5000, 4700, 50.126f);
    RunSeconds(1);
    EXPECT_EQ(TextOf("CameraHeight/Line"), "50.13 / 6500 (LOD : 2)");
    EXPECT_NE(TextOf("DrawCalls/Line"), drawCalls);
}

TEST_F(OverlayTest, ShowsTheFieldOfViewOfTheFirstEnabledCamera) {
    OpenOverWorld();
    const Ref<Camera> first = SceneObject::Create("First")->AddComponent<Camera>();
    first->depth = -10;
    first->fieldOfView = 33;
    RunFrame();
    EXPECT_EQ(TextOf("FieldOfView/Line"), "33");
    first->SetEnabled(false);
    RunFrame();
    EXPECT_NE(TextOf("FieldOfView/Line"), "33");
}

TEST_F(OverlayTest, TheInfoPageShowsTheConnectionAndStoresTheEnvironment) {
    Open();
    GameTime::Delay = 23;
    DevelopTools::Server = "gate-3";
    TapOn("tab-Info");
    EXPECT_TRUE(RunUntil([] { return TextOf("Address/Line") == "192.168.0.7"; }));
    EXPECT_EQ(TextOf("AppVersion/Line"), "1.0.0");
    EXPECT_EQ(TextOf("Ping/Line"), "23");
    EXPECT_EQ(TextOf("ServerName/Line"), "gate-3");

    Choose("EnvironmentChoice", "Gold");
    EXPECT_EQ(Settings::GetInt("EntranceType"), 3);
}

TEST_F(OverlayTest, WorksWhileTheGameIsPaused) {
    Open();
    EXPECT_EQ(Time::Scale(), 1);
    Choose("SpeedChoice", "0");
    const double stoppedAt = Time::GameSeconds();
    Choose("QualityChoice", "LowestQuality");
    EXPECT_EQ(GameQuality::Quality(), 0);
    EXPECT_EQ(Time::GameSeconds(), stoppedAt);

    Choose("SpeedChoice", "4");
    EXPECT_EQ(Time::Scale(), 4);
}

TEST_F(OverlayTest, DropdownsStartWithTheCurrentSettingsAndChangeTheSun) {
    const Ref<Light> sun = SceneObject::Create("Directional Light")->AddComponent<Light>();
    sun->SetShadows(LightShadows::Hard);
    GameQuality::SetQuality(5);
    Open();
    EXPECT_EQ(TextOf("QualityChoice/Text"), "VeryHighQuality");
    EXPECT_EQ(TextOf("ShadowChoice/Text"), "Hard");
    Choose("ShadowChoice", "Soft");
    EXPECT_EQ(sun->Shadows(), LightShadows::Soft);
}

TEST_F(OverlayTest, ShadowsCanBeHardSoftOrOff) {
    Build(R"({"name": "Directional Light", "rotation": [50, 50, 0], "components": {"Light": {}}})");
    OpenOverWorld();
    Time::SetScale(0);
    LookAt(5000, 4700, 30);
    RunFrames(10);
    const auto pictureWith = [&](const char* shadows) {
        Choose("ShadowChoice", shadows);
        return MapPicture();
    };
    const Picture plain = MapPicture();
    const Picture hard = pictureWith("Hard");
    const Picture soft = pictureWith("Soft");
    EXPECT_TRUE(hard != plain && soft != plain && soft != hard);
    EXPECT_TRUE(pictureWith("None") == plain);
}

TEST_F(OverlayTest, EachLayerCanBeHiddenAndShown) {
    OpenOverWorld();
    Time::SetScale(0);
    const std::tuple<const char*, Vector3> cases[] = {{"ShowFront", {5000, 50, 4700}},
                                                      {"ShowFront", {5160, 30, 2045}},
                                                      {"ShowGround", {5000, 50, 4700}},
                                                      {"ShowRail", {3600, 6500, 3600}},
                                                      {"ShowBorder", {3600, 6500, 3600}}};
    for (const auto& [toggle, view] : cases) {
        LookAt(view.x, view.z, view.y);
        RunFrames(10);
        const Picture whole = MapPicture();
        TapOn(toggle);
        EXPECT_TRUE(MapPicture() != whole) << toggle;
        TapOn(toggle);
        RunFrames(5);
        EXPECT_TRUE(MapPicture() == whole) << toggle;
    }
}

TEST_F(OverlayTest, TheBorderHasTwoModelsAtEveryCameraHeight) {
    OpenOverWorld();
    for (const auto& [button, look] : {std::pair{"CraterA", "cliff"}, {"CraterB", "crystal"}, {"CraterA", "cliff"}}) {
        TapOn(button);
        for (const float height : {30, 100, 300, 600, 1100, 2500, 6500}) {
            LookAt(3600, 100, height);
            RunFrames(5);
            EXPECT_THAT(BorderSprites(), testing::AllOf(testing::Not(IsEmpty()), Each(testing::StartsWith(look))))
                << height;
        }
    }
    for (const int noLook : {0, 3}) UIDebugCrater::SetCrater(noLook);
    EXPECT_THAT(BorderSprites(), Each(testing::StartsWith("cliff")));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(OverlayTest, WithoutMapSunOrMainScreenTheSettingsHaveNoEffect) {
    Open();
    for (const char* widget : {"ShowFront", "ShowBorder", "CraterA", "ShowUI"}) TapOn(widget);
    Choose("ShadowChoice", "Hard");
    UISideMenuBase::ForceAndShowMenu(SIDEMENU_TYPE::Graphic);
    UISideMenuBase::ForceHideMenu(SIDEMENU_TYPE::Graphic);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(OverlayTest, HidesARegisteredMainScreen) {
    Open();
    const auto data = std::make_shared<::UI::UIData>();
    data->gameObject = SceneObject::Create("City");
    ::UI::WndMgr::AddProxy<::UI::UIMain>("UIMain", data);
    RunFrame();
    TapOn("ShowUI");
    EXPECT_FALSE(Named("City"));
    TapOn("ShowUI");
    EXPECT_TRUE(Named("City"));
}

TEST_F(OverlayTest, OnlyTheMapBehindTheOverlayIsNotPainted) {
    OpenOverWorld();
    Time::SetScale(0);
    for (const float height : {10, 6500}) {
        LookAt(5160, 2045, height);
        RunFrames(10);
        const Picture spared = Graphics::ReadScreen();
        const Ref<SceneObject> cover = Named("Menu/Cover");
        cover->SetActive(false);
        EXPECT_TRUE(Graphics::ReadScreen() == spared) << height;

        cover->SetActive(true);
        Named("Menu/Middle")->GetComponent<Graphic>()->SetEnabled(false);
        EXPECT_THAT(PixelAt(180, 74), LooksLike(kWhite)) << height;
        Named("Menu/Middle")->GetComponent<Graphic>()->SetEnabled(true);
    }
}

TEST_F(OverlayTest, TouchesOnTheOverlayDoNotAffectTheMap) {
    OpenOverWorld();
    const Vector3 lookAt = MapMgr::GetLookAtPosition();
    TapOn("FrameRate");
    Drag({16, 100}, {200, 400});
    EXPECT_FALSE(log.Contains("Map tap"));
    EXPECT_EQ(MapMgr::GetLookAtPosition(), lookAt);

    Drag({100, 300}, {200, 400});
    EXPECT_NE(MapMgr::GetLookAtPosition(), lookAt);
}

TEST_F(OverlayTest, CapturesShowOnlyTheMapAtAWholeScale) {
    OpenOverWorld();
    TapOn("tab-Capture");
    const Ref<Slider> scale = Named("ScaleSlider")->GetComponent<Slider>();
    scale->wholeNumbers = false;
    scale->SetValue(2.9f);
    EXPECT_EQ(TextOf("CapturePage/Size"), "360x640px");
    EXPECT_FALSE(Named("Flash"));
    SaveAs("city");
    EXPECT_TRUE(Named("Flash"));

    const Picture saved = *PictureFile::Decode(*Files::Read(persistentFolder / "_Screenshots/city.png"));
    ASSERT_EQ(saved.Area(), (PixelRect{0, 0, 720, 1280}));
    RunSeconds(1);
    const Color32 card = PixelAt(16, 100);
    Request();
    ASSERT_THAT(PixelAt(16, 100), testing::Not(LooksLike(card)));
    EXPECT_THAT(saved.At(32, 1079), LooksLike(PixelAt(16, 100)));
}

TEST_F(OverlayTest, NewNamesContainTheMinutesBeforeTheMonth) {
    Open();
    TapOn("tab-Capture");
    // Advances the clock from 1 January to 18 December, 09:05:07.
    clock.Advance(((351 * 24 + 9) * 60 + 5) * 60 + 7 - Time::RealSeconds());
    TapOn("NewName");
    EXPECT_THAT(Named("FileName")->GetComponent<InputField>()->GetText(), testing::EndsWith("_2026_05_18-09_12_07"));
}

TEST_F(OverlayTest, FailedCapturesLogOneErrorAndLeaveNoFile) {
    OpenOverWorld();
    TapOn("tab-Capture");
    const auto expectRefusal = [&](std::string_view name, const char* reason) {
        log.Clear();
        SaveAs(name);
        EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr(reason))) << name;
        EXPECT_FALSE(Named("Flash") || Files::FolderExists(persistentFolder / "_Screenshots")) << name;
    };
    for (const char* name : {"", "../up", "/tmp/there", "in\\side", ".."}) expectRefusal(name, "the name");

    const Ref<Slider> scale = Named("ScaleSlider")->GetComponent<Slider>();
    scale->SetRange(13, 13);
    expectRefusal("huge", "4680x8320");
    scale->SetRange(1, 1);

    persistentFolder.Write("_Screenshots", "a file in the folder's place");
    expectRefusal("blocked", "_Screenshots");

    MapMgr::MapCamera()->layerMask = 0;
    MapMgr::MapCamera()->background = Color::Clear();
    TapOn("Crop");
    expectRefusal("blank", "empty");
}

}  // namespace
}  // namespace Qelt::TechArtTool
