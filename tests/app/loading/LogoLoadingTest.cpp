/*
 * Tests the loading screen through the static calls of LogoLoading and reads the results from the
 * labels, images and pixels of the object that the fixture has built. Each test starts with a
 * fresh screen and an empty persistent folder, from which Reload takes a downloaded replacement.
 * The later tests follow the end of a screen's life: hiding destroys it after a delay, and
 * reloading swaps it for another object, so a reference to the old one becomes empty.
 */
#include "app/loading/LogoLoading.h"

#include "core/entrance/AppInfo.h"
#include "engine/bundles/BuiltInBundle.h"
#include "engine/content/Content.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Folders.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// The same file name is used in the shipped data and in the persistent folder, where Reload looks
// for it.
constexpr char kBundleName[] = "LogoLoading.prefab.ab";

struct VersionedApp : Qelt::AppInfo {
    std::string gameID() const override { return {}; }
    std::string version() const override { return "1.0.3"; }
    std::string bundleID() const override { return {}; }
    std::string ilvoUrl() const override { return {}; }
    std::string payIlvoUrl() const override { return {}; }
    std::string entranceUrl() const override { return {}; }
    std::string env() const override { return {}; }
    std::string clientKey() const override { return {}; }
};

/// Uses the game's template, at half the design's size.
class LogoLoadingTest : public DrawingTest {
protected:
    LogoLoadingTest() : DrawingTest(360, 640) {
        EXPECT_TRUE(BuiltInBundle::Open());
        // Gives each test its own folder for downloads, so a bundle saved by one test cannot
        // change the screen of another.
        Folders::SetPersistent(saved.Path());
        screen = NewScreen();
    }

    static Ref<SceneObject> NewScreen() { return Build(R"({"include": "Assets/UI/Loading/LogoLoading.prefab"})"); }
    // The child must exist and carry a Text, since neither result is checked before use.
    std::string TextOf(std::string_view child) const { return screen->Find(child)->GetComponent<Text>()->GetText(); }

    TemporaryFolder saved;
    Ref<SceneObject> screen;
};

TEST_F(LogoLoadingTest, AnEmptyLabelIsIgnoredByShowLoadingButNotByUpdateLoading) {
    LogoLoading::ShowLoading(10, "Waking the monkeys", /*issinglelogo=*/true);
    // The call is ignored as a whole: the text stays, and the slider hidden by the call before is
    // not shown again although the flag is now false.
    LogoLoading::ShowLoading(20, "", /*issinglelogo=*/false);
    EXPECT_EQ(TextOf("Label"), "Waking the monkeys");
    EXPECT_FALSE(screen->Find("Slider")->IsActiveItself());

    // The progress is limited to 100, so 130 is reported as 100.
    LogoLoading::UpdateLoading(130, "");
    EXPECT_EQ(TextOf("Label"), "");
    EXPECT_EQ(LogoLoading::Progress(), 100);
}

TEST_F(LogoLoadingTest, TheVersionIsShownWhenItIsKnown) {
    LogoLoading::ShowLoading(0, "", /*issinglelogo=*/true);
    EXPECT_EQ(TextOf("Version"), "");
    // Static, because appInfo keeps pointing to it after the test has ended.
    static const VersionedApp app;
    Qelt::AppInfo::appInfo = &app;
    // The version is filled in when the screen is shown, so a second call is needed after the
    // app's details are set.
    LogoLoading::ShowLoading(0, "", /*issinglelogo=*/true);
    EXPECT_EQ(TextOf("Version"), "ver 1.0.3");
}

TEST_F(LogoLoadingTest, ScalesWithTheScreenUnlessItIsEmpty) {
    struct Case {
        int width, height;
        float match;
    };
    // The results fit width/height minus the design's 360/640 = 0.5625, but not below 0: 360/480
    // gives 0.75 - 0.5625 = 0.1875, and 360/800 gives 0. The empty screen must keep the value of
    // the case before it, so the order of the cases matters.
    for (const auto [width, height, match] :
         {Case{360, 800, 0}, {360, 480, 0.1875f}, {360, 0, 0.1875f}, {360, 640, 0}}) {
        Screen::SetNativeSize(width, height);
        RunFrames(2);
        screen->GetComponent<LogoLoading>()->CanvasScaler();
        EXPECT_EQ(screen->GetComponent<CanvasScaler>()->match, match) << width << "x" << height;
    }
}

TEST_F(LogoLoadingTest, DrawsTheProgressBarAndTheMonkeyInFewDrawCalls) {
    LogoLoading::SetProgress(50);
    LogoLoading::ToggleNetworkErrorMark(true);
    RunFrame();
    // The two pixels lie on either side of the middle at x = 180, so at 50 percent the first shows
    // the filled part and the second the empty part.
    EXPECT_THAT(PixelAt(100, 68), LooksLike(Color32{0x43, 0x85, 0xEC}));
    EXPECT_THAT(PixelAt(260, 68), LooksLike(Color32{0xDC, 0xE5, 0xEF}));
    EXPECT_THAT(Graphics::GetStatistics().drawCalls, testing::AllOf(testing::Gt(0), testing::Lt(10)));

    const Ref<Image> monkey = screen->Find("Slider/LateMonkey")->GetComponent<Image>();
    const Ref<Sprite> before = monkey->GetSprite();
    RunSeconds(0.1);
    // The monkey is animated: after a tenth of a second it shows another sprite, while its place
    // still follows the progress, half of the width of 360.
    EXPECT_NE(monkey->GetSprite(), before);
    EXPECT_NEAR(monkey->Owner().Position().x, 180, 0.1);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(LogoLoadingTest, TheLargeBackgroundPictureIsUsedOnlyOnLargeScreens) {
    // Both sizes have the same proportions. The second is only 2.5 percent larger, which pins the
    // change of picture to a narrow range.
    const std::tuple<int, int, const char*> cases[] = {{720, 1280, "background"}, {738, 1312, "background_fine"}};
    for (const auto& [width, height, name] : cases) {
        Screen::SetNativeSize(width, height);
        RunFrame();
        EXPECT_EQ(screen->Find("Land/Background")->GetComponent<Image>()->GetSprite()->Name(), name);
    }
}

TEST_F(LogoLoadingTest, IsDestroyedAfterASecondAndLaterCallsDoNothing) {
    LogoLoading::HideLoading(/*isDestory=*/true);
    // After 0.9 seconds the object is hidden but still exists; at 1.1 seconds it is gone and the
    // reference tests false.
    RunSeconds(0.9);
    EXPECT_FALSE(screen->IsActiveItself());
    RunSeconds(0.2);
    EXPECT_FALSE(screen);

    LogoLoading::ShowLoading(10, "Nobody", /*issinglelogo=*/true);
    LogoLoading::UpdateLoading(20, "is here");
    LogoLoading::ToggleNetworkErrorMark(true);
    LogoLoading::HideLoading(/*isDestory=*/true);
    EXPECT_EQ(LogoLoading::Progress(), 0);
}

TEST_F(LogoLoadingTest, ReloadReplacesTheScreenByTheDownloadedOne) {
    std::filesystem::copy(Folders::Data() / "AssetBundles" / kBundleName, saved.Path());
    LogoLoading::Reload();
    RunFrame();
    EXPECT_FALSE(screen);
    // The old reference is empty after the reload, so the new screen has to be looked up before
    // TextOf can use it.
    screen = Scenes::Find("/LogoLoading");
    LogoLoading::UpdateLoading(100, "Fresh");
    RunFrame();
    EXPECT_EQ(TextOf("Label"), "Fresh");
    // At 50 percent this pixel belongs to the empty part of the bar, so its colour shows that the
    // new screen also takes the progress.
    EXPECT_THAT(PixelAt(260, 68), LooksLike(Color32{0x43, 0x85, 0xEC}));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(LogoLoadingTest, ReloadOfABrokenFileIsLoggedAndKeepsTheScreen) {
    saved.Write(kBundleName, "not a bundle");
    LogoLoading::Reload();
    RunFrame();
    EXPECT_TRUE(screen);
    // Exactly one exception is expected, and the old screen has to outlive the failed attempt.
    EXPECT_THAT(log.Texts(LogLevel::Exception), testing::SizeIs(1));
}

}  // namespace
