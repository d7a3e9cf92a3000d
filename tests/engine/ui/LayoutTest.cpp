/*
 * Checks the sizes and positions that the layout components give to rectangles, from measuring a
 * single object to nested layouts that depend on each other. Each test shows a scene, compares the
 * rectangles, and in most cases changes something and runs one frame to see the layout follow. The
 * expected numbers assume a 400 by 400 screen with y pointing up.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/platform/Screen.h"
#include "engine/ui/layout/AspectFitter.h"
#include "engine/ui/layout/LayoutSize.h"
#include "tests/support/UiTest.h"

namespace {

using LayoutTest = UiTest;

TEST_F(LayoutTest, TheHighestPriorityWinsThenTheLargestValue) {
    const auto object = Show(R"({"name": "A", "components": {
        "LayoutSize": {"priority": 0, "preferred": [900, 7], "min": [-1, 30]},
        "LayoutSize#2": {"preferred": [20, -1]}, "LayoutSize#3": {"preferred": [50, -1]},
        "LayoutSize#4": {"enabled": false, "priority": 9, "preferred": [1, 1]}}})");
    // The components without a priority outrank the 900 at priority 0, and the larger of 20 and 50
    // wins. The disabled one does not count despite its priority of 9.
    EXPECT_EQ(Layout::Measure(*object, 0).preferred, 50);
    // A value of -1 means not set, so the height comes from the lowest priority after all: 7,
    // raised to the minimum of 30.
    EXPECT_EQ(Layout::Measure(*object, 1).preferred, 30);
}

TEST_F(LayoutTest, ARowCentresItsActiveChildren) {
    const auto row =
        Show(R"({"name": "Row", "components": {"UiRect": {"size": [400, 100]}, "LineLayout": {"spacing": 20}},
        "children": [{"name": "Back", "components": {"UiRect": {"anchors": "Stretch"}, "LayoutSize": {"ignored": true}}},
                     {"name": "No", "components": {"UiRect": {"size": [100, 40]}}},
                     {"name": "Yes", "components": {"UiRect": {"size": [60, 40]}}}]})");
    // The children need 100 + 20 + 60 = 180 of 400, which leaves 110 on each side. The ignored
    // background takes no part in this sum and stays stretched.
    EXPECT_THAT(At<UiRect>("Row/No")->WorldExtent(), Covers(Rect{110, 180, 100, 40}));
    EXPECT_THAT(At<UiRect>("Row/Yes")->WorldExtent(), Covers(Rect{230, 180, 60, 40}));
    EXPECT_THAT(At<UiRect>("Row/Back")->WorldExtent(), Covers(Rect{0, 150, 400, 100}));

    row->Find("No")->SetActive(false);
    RunFrame();
    // A hidden child loses both its width and its spacing: (400 - 60) / 2 = 170.
    EXPECT_THAT(At<UiRect>("Row/Yes")->WorldExtent(), Covers(Rect{170, 180, 60, 40}));
}

TEST_F(LayoutTest, ARowDistributesSpareSpaceAndShrinksChildrenIfSpaceIsMissing) {
    Show(R"({"name": "Row", "components": {"LineLayout": {"childWidth": "Preferred"}}, "children": [
        {"name": "A", "components": {"LayoutSize": {"min": [20, 0], "preferred": [100, 0]}}},
        {"name": "B", "components": {"LayoutSize": {"min": [60, 0], "preferred": [100, 0], "flexible": [1, 0]}}}]})");
    // With 300, the spare 100 goes to B, the only flexible child. With 140, there are 60 units
    // above the minimums of 20 and 60 to share, half of the 120 wanted, so each child gets half of
    // its own range: 20 + 40 and 60 + 20. With 10, both keep their minimums and overflow the row.
    const std::array<float, 3> cases[] = {{300, 100, 200}, {140, 60, 80}, {10, 20, 60}};
    for (const auto& [room, first, second] : cases) {
        At<UiRect>("Row")->SetSize(0, room);
        RunFrame();
        EXPECT_FLOAT_EQ(At<UiRect>("Row/A")->Size().x, first) << room;
        EXPECT_FLOAT_EQ(At<UiRect>("Row/B")->Size().x, second) << room;
    }
}

TEST_F(LayoutTest, ACardGrowsInTheSameFrameAsItsDeepestDescendant) {
    Show(R"({"name": "Card", "components": {"UiRect": {"size": [300, 0]}, "SizeFitter": {"height": "Preferred"},
        "LineLayout": {"direction": "Column", "spacing": 10, "childWidth": "Fill", "padding": {"left": 50, "top": 5}}},
        "children": [{"name": "Title", "components": {"UiRect": {"size": [0, 25]}}},
                     {"name": "Body", "components": {"SizeFitter": {"height": "Preferred"}, "LayoutSize": {"preferred": [0, 60]}}}]})");
    // The height is 5 + 25 + 10 + 60 = 100, and the left padding takes 50 from the width of 300.
    EXPECT_THAT(At<UiRect>("Card/Body")->WorldExtent(), Covers(Rect{100, 150, 250, 60}));

    At<LayoutSize>("Card/Body")->preferred.y = 160;
    // preferred is a plain field, so writing it alone does not announce the change. One frame must
    // then carry the new height from Body up to Card, and move Title.
    At<LayoutSize>("Card/Body")->MarkDirty();
    RunFrame();
    EXPECT_THAT(At<UiRect>("Card")->WorldExtent(), Covers(Rect{50, 100, 300, 200}));
    EXPECT_THAT(At<UiRect>("Card/Title")->WorldExtent(), Covers(Rect{100, 270, 250, 25}));
}

TEST_F(LayoutTest, ABackgroundKeepsItsAspectRatioOnEveryScreen) {
    Show(R"({"name": "Cover", "components": {"AspectFitter": {"shape": [1, 2]}}})");
    Show(R"({"name": "Fit", "components": {"AspectFitter": {"shape": [1, 2], "fit": "Fit"}}})");
    // By default the shape covers the screen, so the width of 400 demands a height of 800. Fit
    // stays inside, where the height of 400 allows a width of 200.
    EXPECT_THAT(At<UiRect>("Cover")->Size(), IsNear(Vector2{400, 800}));
    EXPECT_THAT(At<UiRect>("Fit")->Size(), IsNear(Vector2{200, 400}));

    // On this narrow screen the other side decides: the height for Cover, the width for Fit.
    Screen::SetNativeSize(100, 600);
    RunFrame();
    EXPECT_THAT(At<UiRect>("Cover")->Size(), IsNear(Vector2{300, 600}));
    EXPECT_THAT(At<UiRect>("Fit")->Size(), IsNear(Vector2{100, 200}));
}

}  // namespace
