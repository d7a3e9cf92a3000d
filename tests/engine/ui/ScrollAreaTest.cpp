/*
 * Checks how a scroll area moves its content by finger, fling, wheel and scroll bar, and how a
 * recycling list fills it with rows. Input goes through the fixture, frames are run, and the
 * position of the content is read back. Several tests advance the clock by hand to imitate slow
 * frames, because the glide depends on the time between movements. The end positions follow from
 * the sizes: 1000 of content in a view of 200 leaves 800 to scroll.
 */
#include "engine/loop/Time.h"
#include "engine/platform/Input.h"
#include "engine/ui/controls/RecyclingList.h"
#include "tests/support/UiTest.h"

namespace {

/// The view is 200 high and the content 1000 high. There is a scroll bar on the right.
class ScrollAreaTest : public UiTest {
protected:
    // Is 0 with the top of the content in view and 800 with its end in view. The normalized
    // position runs the other way, from 1 at the top to 0 at the end.
    float Scrolled() { return area->content->AnchoredPosition().y; }

    Ref<ScrollArea> area = Show(R"({"name": "List", "components": {"UiRect": {"size": [200, 200]}, "Image": {},
        "ScrollArea": {"content": "Content", "verticalBar": "Bar"}}, "children": [
        {"name": "Content", "components": {"UiRect": {"anchors": "StretchTop", "pivot": [0.5, 1], "size": [0, 1000]}}},
        {"name": "Row", "components": {"UiRect": {"anchors": "StretchTop", "size": [0, 40]}}},
        {"name": "Bar", "components": {"UiRect": {"anchors": "StretchRight", "size": [20, 0]}, "Image": {},
                                       "ScrollBar": {"handle": "Handle", "direction": "BottomToTop"}},
         "children": [{"name": "Handle", "components": {"UiRect": {"anchors": "Stretch"}}}]}]})")
                               ->GetComponent<ScrollArea>();
};

TEST_F(ScrollAreaTest, FollowsTheFingerOnItsAxisAndThenGlidesEvenInAPausedGame) {
    Time::SetScale(0);
    // The finger also moves 30 sideways, which must not move the content.
    Drag({200, 110}, {230, 210});
    const float atRelease = Scrolled();
    EXPECT_NEAR(atRelease, 100, 11);
    EXPECT_EQ(area->content->AnchoredPosition().x, 0);
    RunFrames(20);
    EXPECT_GT(Scrolled(), atRelease + 80);

    // A new press catches the gliding content and holds it where it is.
    Press({200, 200});
    const float atCatch = Scrolled();
    RunFrames(10);
    EXPECT_EQ(Scrolled(), atCatch);
}

TEST_F(ScrollAreaTest, FollowsASwipeThatIsShorterThanAFrameAndThenGlides) {
    for (const double slowness : {0.0, 0.05, 0.18}) {
        for (const float firstStop : {110, 120}) {
            // The previous pass has glided on, so each one starts again from the top.
            area->SetNormalizedPosition(1, 1);
            Press({200, 110});
            MoveTo({200, firstStop});
            // Most or all of the movement arrives only with the release, so the glide must count
            // that last step too.
            clock.Advance(slowness);
            Release({200, 210});
            EXPECT_NEAR(Scrolled(), 100, 11);
            RunSeconds(1);
            EXPECT_GT(Scrolled(), 200) << slowness << ", " << firstStop;
        }
    }
}

TEST_F(ScrollAreaTest, DoesNotGlideIfTheFingerRestedBeforeItsRelease) {
    for (const double slowness : {0.0, 0.05, 0.18}) {
        // The passes scroll on from one another, by about 3 * 17 + 3 * 103 = 360 in total, so the
        // end at 800 is never reached.
        for (const float stop : {124, 210}) {
            Press({200, 110});
            MoveTo({200, stop});
            for (int frame = 0; frame < 60; ++frame) {
                clock.Advance(slowness);
                RunFrame();
            }
            clock.Advance(slowness);
            // Three units after a long rest are not a swipe and must not start a glide.
            Release({200, stop + 3});
            const float atRelease = Scrolled();
            RunSeconds(1);
            EXPECT_NEAR(Scrolled(), atRelease, 0.01f) << slowness << ", " << stop;
        }
    }
}

TEST_F(ScrollAreaTest, ResistsADragBeyondItsEndAndSpringsBack) {
    Press({200, 290});
    MoveTo({200, 280});
    // The finger is now 110 below its start, but the content may follow by less than 60, as it is
    // already at its top.
    MoveTo({200, 180});
    EXPECT_THAT(Scrolled(), testing::AllOf(testing::Lt(-20), testing::Gt(-60)));
    Release({200, 180});
    RunSeconds(2);
    EXPECT_NEAR(Scrolled(), 0, 0.01f);

    int changes = 0;
    // Added only once the content rests, so any call would mean that a resting area still reports
    // changes.
    area->onValueChanged.Add([&](Vector2) { ++changes; });
    RunFrames(10);
    EXPECT_EQ(changes, 0);
}

TEST_F(ScrollAreaTest, AFlingStopsAtTheEnd) {
    for (const ScrollEnds ends : {ScrollEnds::Clamped, ScrollEnds::Elastic}) {
        area->ends = ends;
        area->SetNormalizedPosition(1, 0.5f);
        area->velocity.y = 5000;
        float furthest = 0;
        for (int frame = 0; frame < 120; ++frame) {
            RunFrame();
            furthest = std::max(furthest, Scrolled());
        }
        // Only elastic ends may be overshot, by more than a tolerance of 1. Both kinds finish at
        // 800.
        EXPECT_EQ(furthest > 801, ends == ScrollEnds::Elastic);
        EXPECT_NEAR(Scrolled(), 800, 0.01f);
    }
}

TEST_F(ScrollAreaTest, AFlingInSlowFramesKeepsTheContentInView) {
    area->SetNormalizedPosition(1, 0.9f);
    area->velocity.y = 5000;
    for (int frame = 0; frame < 5; ++frame) {
        // One such frame at a speed of 5000 is worth 1500 units, far more than the 720 that are
        // left. At 900 the content would still fill half of the view.
        clock.Advance(0.3);
        RunFrame();
        EXPECT_LT(Scrolled(), 800 + 100);
    }
    EXPECT_NEAR(Scrolled(), 800, 1);
}

TEST_F(ScrollAreaTest, WheelAndBarMoveTheContentAndTheBarFollows) {
    MoveTo({200, 200});
    Input::Post(WheelInput{{0, -5}});
    RunFrame();
    EXPECT_FLOAT_EQ(Scrolled(), 400);
    // The handle is 200 * 200 / 1000 = 40 high. Halfway along its free 160 units it starts at 100
    // + 80 = 180.
    EXPECT_THAT(At<UiRect>("List/Bar/Handle")->WorldExtent(), Covers(Rect{290, 180, 20, 40}));

    // Moving the handle down by 40 of its 160 free units takes 0.25 from the normalized 0.5.
    Drag({305, 210}, {305, 170});
    EXPECT_NEAR(area->NormalizedPosition().y, 0.25f, 0.001f);
}

TEST_F(ScrollAreaTest, ContentThatFitsTheViewStaysAtItsPivot) {
    area->content->SetSize(1, 50);
    Drag({200, 110}, {200, 290});
    RunSeconds(2);
    EXPECT_NEAR(Scrolled(), 0, 0.01f);
}

TEST_F(ScrollAreaTest, ARecyclingListCreatesOnlyVisibleRowsAndReusesThem) {
    const auto list = area->Owner().AddComponent<RecyclingList>();
    list->rowTemplates = {At<UiRect>("List/Row")};
    list->spacing = 10;
    list->Initialize([](RecyclingList& rows, int index) {
        const Ref<SceneObject> row = rows.TakeRow("Row");
        row->SetName(std::to_string(index));
        return row;
    });
    list->SetCount(10'000);
    area->SetNormalizedPosition(1, 0);
    RunFrame();
    // The rows are 50 apart including the spacing, so the last one ends exactly at the lower edge
    // of the view and about four are visible.
    EXPECT_THAT(At<UiRect>("List/Content/9999")->WorldExtent(), Covers(Rect{100, 100, 200, 40}));
    EXPECT_FALSE(list->ShownRow(0));
    EXPECT_LE(area->content->Owner().ChildCount(), 5);

    list->SetCount(2);
    // No frame is run in between, so the new count must take effect at once. Row 1 has its top at
    // 300 - 50 = 250.
    EXPECT_THAT(list->ShownRow(1)->GetComponent<UiRect>()->WorldExtent(), Covers(Rect{100, 210, 200, 40}));
    EXPECT_EQ(area->content->Owner().GetComponentsBelow<UiRect>(Among::Active).size(), 3u);
    EXPECT_FALSE(list->TakeRow("Unknown"));
    EXPECT_TRUE(log.Contains("no row template \"Unknown\""));
}

}  // namespace
