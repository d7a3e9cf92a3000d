/*
 * Checks how panels and mask layers adapt to the screen. A fake device or a new native size
 * changes the screen, the components react when they are created or in the next frames, and the
 * tests read back the resulting rects, log texts and pointer hits. The canvas is as large as the
 * 2340 x 1080 screen, so extents can be compared directly with screen coordinates.
 */
#include "base/Format.h"
#include "engine/platform/Screen.h"
#include "engine/ui/pointer/UiHits.h"
#include "tests/support/UiTest.h"
#include "ui/root/QeltUIMaskLayer.h"

namespace Qelt {
namespace {

// Reports the same safe area whatever screen size it is asked about.
struct NotchedScreen : ScreenDevice {
    explicit NotchedScreen(Rect safe) : area(safe) {}
    Rect SafeArea(Vector2) const override { return area; }

    Rect area;
};

class ScreenFittingTest : public UiTest {
protected:
    ScreenFittingTest() : UiTest(2340, 1080) {}
};

TEST_F(ScreenFittingTest, TheSafeAreaExcludesCutOuts) {
    // Each case holds the device's safe area, extra JSON switches and the expected extent, with
    // rects as x, y, width, height. By default a cut-out on one side is mirrored: 120 lost on the
    // right or on the left leaves 2340 - 2 * 120 = 2100 from x = 120. Switching off ConformX or
    // ConformY restores the full extent of that axis.
    const std::tuple<Rect, const char*, Rect> cases[] = {
        {{0, 0, 2220, 1080}, "", {120, 0, 2100, 1080}},
        {{120, 0, 2220, 1080}, "", {120, 0, 2100, 1080}},
        {{0, 0, 2220, 1000}, R"(, "MirrorX": false)", {0, 0, 2220, 1000}},
        {{0, 30, 2340, 1000}, R"(, "ConformY": false)", {0, 0, 2340, 1080}},
        {{120, 30, 2220, 1000}, R"(, "ConformX": false)", {0, 30, 2340, 1000}},
    };
    for (const auto& [safe, switches, expected] : cases) {
        Screen::SetDevice(std::make_unique<NotchedScreen>(safe));
        // Doubled braces are literal ones for Format. The switches start with a comma because they
        // continue the component's JSON object.
        const auto panel =
            Show(Format(R"({{"name": "Panel", "children": [{{"name": "Mark", "components": {{"UiRect": {{}}}}}}],
            "components": {{"UiRect": {{}}, "UISafeAreaChooseHorde": {{"rectTest": "Mark"{0}}}}}}})",
                        switches));
        EXPECT_THAT(At<UiRect>("Panel")->WorldExtent(), Covers(expected));
        // The mark moves by the margin on the right, for example 2340 - (120 + 2100) = 120 in the
        // first case.
        EXPECT_EQ(At<UiRect>("Panel/Mark")->AnchoredPosition().x, 2340 - expected.XMax());
        DestroyNow(panel);
    }
}

TEST_F(ScreenFittingTest, TheSafeAreaIsAppliedOncePerChangeAndIgnoresAScreenWithoutArea) {
    Show(R"({"name": "Panel", "components": {"UiRect": {}, "UISafeArea": {}}})");
    Screen::SetNativeSize(2340, 0);
    RunFrames(3);
    EXPECT_EQ(At<UiRect>("Panel")->GetAnchors(), Anchors::Stretch());
    Screen::SetNativeSize(720, 1280);
    RunFrames(3);
    // Six frames give two messages, so neither the unchanged area nor the height of 0 is logged.
    // The first one is written while the object still bears the name of a copy.
    EXPECT_THAT(log.Texts(LogLevel::Log),
                testing::ElementsAre(
                    "New safe area applied to Panel(Clone): x=0, y=0, w=2340, h=1080 on full extents w=2340, h=1080",
                    "New safe area applied to Panel: x=0, y=0, w=720, h=1280 on full extents w=720, h=1280"));
}

TEST_F(ScreenFittingTest, ASafeAreaWithoutARectDestroysItsObject) {
    const auto object = Build(R"({"name": "Plain", "components": {"UISafeArea": {}}})");
    RunFrame();
    EXPECT_FALSE(object);
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("Cannot apply safe area")));
}

TEST_F(ScreenFittingTest, TheMaskLayerHasTheScreensAspectRatio) {
    // The expected size is the smallest one with the screen's aspect ratio that covers 1920 x
    // 1080. For 1024 x 768 the width 1920 needs a height of 1920 * 768 / 1024 = 1440; for 2340 x
    // 1080 the height decides. A screen without height gives an empty mask.
    const std::tuple<int, int, Vector2> cases[] = {{2340, 1080, {2340, 1080}},
                                                   {1024, 768, {1920, 1440}},
                                                   {1920, 1080, {1920, 1080}},
                                                   {720, 1280, {1920, 3413}},
                                                   {720, 0, {0, 0}}};
    for (const auto& [width, height, size] : cases) {
        Screen::SetNativeSize(width, height);
        RunFrame();
        const auto mask = Show(R"({"name": "Mask", "components": {"QeltUIMaskLayer": {}}})");
        EXPECT_THAT(mask->GetComponent<UiRect>()->Size(), IsNear(size));
        EXPECT_EQ(mask->SiblingIndex(), 0);
    }
}

TEST_F(ScreenFittingTest, TheMaskLayerCoversALargerPanel) {
    Show(R"({"name": "Panel", "components": {"UiRect": {"size": [3413, 1920]}}, "children": [
        {"name": "Mask", "components": {"QeltUIMaskLayer": {}}}]})");
    EXPECT_THAT(At<UiRect>("Panel/Mask")->Size(), IsNear(Vector2{3413, 1920}));
    // No frame runs before the next check, so the mask has to follow its parent at once.
    At<UiRect>("Panel")->SetSizeDifference({4000, 1920});
    EXPECT_THAT(At<UiRect>("Panel/Mask")->Size(), IsNear(Vector2{4000, 1920}));
}

TEST_F(ScreenFittingTest, TheMaskLayerIsInvisibleAndBlocksThePointerUntilDisabled) {
    const auto object = SceneObject::Create("Mask", canvas->Owner());
    const auto mask = object->AddComponent<UI::QeltUIMaskLayer>();
    RunFrame();
    EXPECT_THAT(PixelAt(5, 5), LooksLike(kBlack));
    EXPECT_EQ(UiHits::FrontMost({5, 5}).object, object);
    EXPECT_FALSE(mask->BlockClick());
    // BlockClick already reads false while the mask still blocks, so the setter must act even when
    // the value seems unchanged.
    mask->SetBlockClick(false);
    EXPECT_FALSE(UiHits::FrontMost({5, 5}).object);
}

}  // namespace
}  // namespace Qelt
