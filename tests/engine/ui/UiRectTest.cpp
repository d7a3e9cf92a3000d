/*
 * Checks how UI rectangles are placed by their anchors and how a canvas scaler turns the screen
 * size into canvas units. The first tests lay out objects on a 400 by 400 canvas and compare world
 * positions before and after a parent is resized or exchanged. The later ones change the native
 * screen size, run one frame and compare the canvas with the screen, so a resize must be complete
 * within that frame.
 */
#include "engine/ui/UiRect.h"

#include "base/Format.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Templates.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "tests/support/UiTest.h"

namespace {

using UiRectTest = UiTest;

/// Keeps the reference height on wide screens and the reference width on others.
class MatchChooser final : public Component {
    void WhenResized() override {
        Owner().GetComponent<CanvasScaler>()->match = Screen::Width() > Screen::Height() ? 1.f : 0.f;
    }
};

TEST_F(UiRectTest, IsAnchoredToItsParentAsTheTemplateDescribes) {
    // Two anchor numbers give a point, four give the lower left and upper right corner as
    // fractions of the parent. On stretched axes the size is a difference from the parent, so -20
    // gives 380. The TopRight case puts its upper right corner at 395, 394, which leaves 345, 374
    // as its lower left.
    const std::pair<const char*, Rect> cases[] = {
        {R"({"size": [100, 40]})", {150, 180, 100, 40}},
        {R"({"anchors": "Stretch", "size": [-20, -40]})", {10, 20, 380, 360}},
        {R"({"anchors": "TopRight", "pivot": [1, 1], "position": [-5, -6], "size": [50, 20]})", {345, 374, 50, 20}},
        {R"({"anchors": "StretchBottom", "pivot": [0.5, 0], "size": [0, 30]})", {0, 0, 400, 30}},
        {R"({"anchors": [0.25, 0, 0.5, 1]})", {100, 0, 100, 400}},
        {R"({"anchors": [0.25, 0.5], "size": [2, 2]})", {99, 199, 2, 2}},
    };
    for (const auto& [fields, expected] : cases) {
        // Doubled braces stand for single ones in the format, and only {0} is replaced.
        const auto object = Show(Format(R"({{"name": "A", "components": {{"UiRect": {0}}}}})", fields));
        EXPECT_THAT(object->GetComponent<UiRect>()->WorldExtent(), Covers(expected)) << fields;
    }
}

TEST_F(UiRectTest, FollowsItsParentWhileHiddenAndKeepsAPositionSetByCode) {
    Show(R"({"name": "Card", "components": {"UiRect": {"size": [100, 100]}}, "children": [
        {"name": "Close", "active": false, "components": {"UiRect": {"anchors": "TopRight", "size": [10, 10]}}}]})");
    const auto close = At<UiRect>("Card/Close");

    // The card's upper right corner is at 250, 250, so this position is 10 left of it and 5 below.
    close->Owner().SetPosition({240, 245, 0});
    EXPECT_THAT(close->AnchoredPosition(), IsNear(Vector2{-10, -5}));
    // Widening the card to 200 moves its right edge to 300, and the hidden child must keep its
    // distance of 10.
    At<UiRect>("Card")->SetSize(0, 200);
    EXPECT_THAT(close->Owner().Position(), IsNear(Vector2{290, 245}));
}

TEST_F(UiRectTest, KeepsItsAnchoredOrWorldPositionUnderANewParent) {
    const auto card = Show(R"({"name": "Card", "components": {"UiRect": {"size": [100, 100]}}})");
    const auto dot =
        Show(R"({"name": "Dot", "components": {"UiRect": {"anchors": "BottomLeft", "position": [5, 5]}}})");
    // Copied before the move, so both start at 5, 5 and differ only in what they keep.
    const auto twin = Templates::Copy(*dot, canvas->Owner());

    dot->SetParent(card, Keep::Local);
    twin->SetParent(card, Keep::World);
    // The card's lower left corner is at 150, 150. Keeping the local position adds 5 to it, and
    // keeping the world position makes the anchored one 5 - 150 = -145.
    EXPECT_THAT(dot->Position(), IsNear(Vector2{155, 155}));
    EXPECT_THAT(twin->Position(), IsNear(Vector2{5, 5}));
    EXPECT_THAT(twin->GetComponent<UiRect>()->AnchoredPosition(), IsNear(Vector2{-145, -145}));
}

TEST_F(UiRectTest, ConvertsScreenPointsUnlessItHasNoExtent) {
    const auto object =
        Show(R"({"name": "A", "scale": [2, 2, 1], "rotation": [0, 0, 90], "components": {"UiRect": {}}})");
    const auto rect = object->GetComponent<UiRect>();
    // The point is 20 above the centre. Undoing the quarter turn gives 20, 0 and undoing the scale
    // gives 10, 0.
    EXPECT_THAT(rect->ScreenToLocal({200, 220}, camera).value(), IsNear(Vector2{10, 0}));
    // A scale of zero cannot be undone, so there is no local point to return.
    object->SetLocalScale({});
    EXPECT_FALSE(rect->ScreenToLocal({200, 220}, camera));
}

TEST_F(UiRectTest, ACanvasCoversEveryScreenInTheUnitsOfItsScaler) {
    struct Case {
        int width, height;
        float match;
        bool expand;
        Vector2 units;
    };
    // The units follow from a reference of 1080 by 1920. Match 0 keeps its width and match 1 its
    // height. Expanding ignores the match and takes the smaller scale: 1536 / 1080 is 1.42 and
    // 2048 / 1920 is 1.07, so the height stays 1920 and the width becomes 1440.
    const Case cases[] = {{720, 1280, 0, false, {1080, 1920}},
                          {1080, 2400, 0, false, {1080, 2400}},
                          {1536, 2048, 1, false, {1440, 1920}},
                          {1536, 2048, 0, true, {1440, 1920}},
                          {1080, 2400, 1, true, {1080, 2400}}};
    const auto scaler = canvas->Owner().AddComponent<CanvasScaler>();
    for (const Case& screen : cases) {
        Screen::SetNativeSize(screen.width, screen.height);
        scaler->match = screen.match;
        scaler->expand = screen.expand;
        RunFrame();
        const auto corners = At<UiRect>(".")->WorldCorners();
        EXPECT_THAT(At<UiRect>(".")->Size(), IsNear(screen.units));
        EXPECT_THAT(camera->WorldToScreen(corners[0]), IsNear(Vector2{}));
        EXPECT_THAT(camera->WorldToScreen(corners[2]), IsNear(Screen::Size()));
    }

    // Without a width no scale can be computed, so the canvas keeps the units of the last case.
    Screen::SetNativeSize(0, 500);
    RunFrame();
    EXPECT_THAT(At<UiRect>(".")->Size(), IsNear(Vector2{1080, 2400}));
}

TEST_F(UiRectTest, AScalerThatChangesDuringAResizeIsAppliedInTheSameFrame) {
    canvas->Owner().AddComponent<CanvasScaler>();
    canvas->Owner().AddComponent<MatchChooser>();
    // The second screen is wide, so the match changes to 1 during the resize. The scale is then
    // 960 / 1920 = 0.5 and the width 1280 / 0.5 = 2560.
    const std::pair<Vector2, Vector2> cases[] = {{{720, 1280}, {1080, 1920}}, {{1280, 960}, {2560, 1920}}};
    for (const auto& [screen, units] : cases) {
        Screen::SetNativeSize(static_cast<int>(screen.x), static_cast<int>(screen.y));
        RunFrame();
        EXPECT_THAT(At<UiRect>(".")->Size(), IsNear(units));
        EXPECT_THAT(camera->WorldToScreen(At<UiRect>(".")->WorldCorners()[2]), IsNear(screen));
    }
}

}  // namespace
