/*
 * Drives a ScrollViewPro with simulated fingers, wheel notches and direct calls, then checks where
 * it comes to rest and which events it sent. Make builds the list from JSON and attaches handlers;
 * the fill handler names an item after its index, and InWindow reads those names back by position,
 * so many expectations are strings such as "1 2 3 4 5". Pull leaves the finger down, so that a
 * test can measure the angle before it releases. Angles fall towards the end of the list: in the
 * default layout an item takes 60 degrees, and dragging 100 units turns the list by 70.5.
 */
#include "ui/widgets/carousel/ScrollViewPro.h"

#include "base/Strings.h"
#include "engine/platform/Input.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "tests/support/AllocationCounter.h"
#include "tests/support/UiTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A window 500 units wide with items 100 units wide, in the middle of a screen of 600.
class ScrollViewProTest : public UiTest {
protected:
    ScrollViewProTest() : UiTest(600, 400) {}

    // Splices the given fields into the ScrollViewPro component, so they must be valid JSON
    // members without a trailing comma. A further call replaces list, while fills and stops keep
    // counting across calls.
    void Make(int count, const std::string& fields = R"("type": "NormalList")") {
        list = Show(R"({"components": {"UiRect": {"size": [500, 100]}, "Image": {},
            "ScrollViewPro": {"parent": ".", "baseItem": "Item", )" +
                    fields + R"(}},
            "children": [{"name": "Item", "components": {"UiRect": {"size": [100, 100]}, "Image": {}}}]})")
                   ->GetComponent<ScrollViewPro>();
        // The handlers are attached before SetMaxNum and refresh_list, because the first fill
        // would otherwise pass without names and without being counted.
        list->onInitializeItem.Add([this](Ref<SceneObject> item, int index) {
            item->SetName(std::to_string(index));
            ++fills;
        });
        list->onStopMove.Add([this](int index) { stops.push_back(index); });
        list->SetMaxNum(count);
        list->refresh_list();
    }

    /// The last fill of each item whose centre is in the window, from left to right.
    std::string InWindow() const {
        // The map sorts by x, which gives the order from left to right whatever place an instance
        // has in the pool. Two instances at exactly the same x would count as one.
        std::map<float, std::string> byPlace;
        for (int place = 0; place < list->showNum(); ++place) {
            const SceneObject& item = *list->GetSVItemGameObject(place);
            // The window reaches from -250 to 250 around its middle, so a pooled instance waiting
            // outside is left out.
            if (std::abs(item.LocalPosition().x) < 250) byPlace[item.LocalPosition().x] = item.Name();
        }
        std::string names;
        for (const auto& [place, name] : byPlace) names += (names.empty() ? "" : " ") + name;
        return names;
    }

    /// Drags the list and keeps the finger down.
    void Pull(float pixels) {
        Press({300, 200});
        // The first 30 pixels start the drag and do not turn the list; the angle follows from the
        // second move alone. Pull(-100) therefore ends with the finger at 170, not at 200.
        MoveTo({300 + Maths::Sign(pixels) * 30, 200});
        MoveTo({300 + Maths::Sign(pixels) * 30 + pixels, 200});
        RunSeconds(0.3);
    }

    Ref<ScrollViewPro> list;
    int fills = 0;
    std::vector<int> stops;
};

TEST_F(ScrollViewProTest, SixInstancesShowAnyPartOfALongList) {
    Make(20);
    EXPECT_EQ(list->showNum(), 6);
    // 190.99 is 600 / pi, where 600 is six instances of 100 units.
    EXPECT_NEAR(list->radius(), 190.99f, 0.01f);
    // The last five of 20 items fill the window, so the front can advance by 15 items: 15 * 60 =
    // 900 degrees.
    EXPECT_EQ(list->angleMin(), -900);
    // The first item touches the left edge of the window: -250 plus half its width of 50 is -200.
    EXPECT_NEAR(list->GetSVItemGameObject(0)->LocalPosition().x, -200, 0.01f);

    // The requested item comes to the fourth place if the list reaches that far: 8 gives 5 to 9.
    // Near the ends the range is clamped, so 1 stays first, 20 is last, and 99 acts like 20.
    const std::pair<int, const char*> cases[] = {
        {1, "1 2 3 4 5"}, {5, "2 3 4 5 6"}, {8, "5 6 7 8 9"}, {20, "16 17 18 19 20"}, {99, "16 17 18 19 20"}};
    for (const auto& [index, shown] : cases) {
        list->set_showIndex(index);
        EXPECT_EQ(InWindow(), shown);
    }
}

// Two items fit into the window, so there is nothing to scroll. Growing the list fills the new
// rows without a call of refresh_list. After shrinking to 10, item 12 cannot stay in front and the
// list needs some frames to scroll back; with refresh_list the shorter list is in place at once.
TEST_F(ScrollViewProTest, NewRowsAreFilledAndAShorterListScrollsBackToItsEnd) {
    Make(2);
    EXPECT_FALSE(list->canMove);
    list->SetMaxNum(20);
    EXPECT_EQ(InWindow(), "1 2 3 4 5");

    list->set_index(12);
    list->SetMaxNum(10);
    RunSeconds(0.6);
    EXPECT_EQ(InWindow(), "6 7 8 9 10");
    list->SetMaxNum(3);
    list->refresh_list();
    EXPECT_EQ(InWindow(), "1 2 3");
}

TEST_F(ScrollViewProTest, AJumpToARemovedItemEndsAtTheLastOne) {
    Make(100);
    list->tweenToIndex(90, /*moveslow=*/true);
    list->SetMaxNum(10);
    // The target is corrected inside SetMaxNum, before another frame runs: with 10 items and five
    // in the window, the last possible front item is 10 - 5 + 1 = 6.
    EXPECT_EQ(list->curIndex, 6);
    RunSeconds(1);
    EXPECT_EQ(InWindow(), "6 7 8 9 10");
}

TEST_F(ScrollViewProTest, AnEmptiedListReturnsToItsStart) {
    Make(10, R"("type": "List", "showNum": 5)");
    int pulls = 0;
    list->onOutStart.Add([&](bool) { ++pulls; });
    list->SetMaxNum(0);
    RunSeconds(1);
    EXPECT_EQ(list->Angle(), 0);
    EXPECT_EQ(pulls, 0);
}

// At -70.5 degrees the nearest item boundary is -60, but the release continues in the direction of
// the drag to -120, which puts item 3 in front. A slide factor of 0 keeps the speed of the finger
// from carrying the list further. The stop event arrives twice, both times with the same item.
TEST_F(ScrollViewProTest, ADragOnAnItemScrollsTheListAndTheReleaseSnapsToTheNextItem) {
    Make(20);
    Pull(-100);
    EXPECT_NEAR(list->Angle(), -70.5f, 0.1f);
    list->SetSlideMult(0);
    Release({170, 200});
    RunSeconds(1);
    EXPECT_EQ(InWindow(), "3 4 5 6 7");
    EXPECT_THAT(stops, ElementsAre(3, 3));
}

TEST_F(ScrollViewProTest, BeyondItsStartTheListMovesHalfAsFarReportsItAndReturns) {
    Make(20);
    std::vector<bool> out;
    list->onOutStart.Add([&](bool isOut) { out.push_back(isOut); });
    Pull(200);
    // 200 units would turn the list by 141 degrees; beyond the start half of that remains, 70.5.
    EXPECT_NEAR(list->Angle(), 70.5f, 0.1f);
    Release({530, 200});
    RunSeconds(0.9);
    // The comparison is exact, so the return has to end on 0 itself and not merely close to it.
    EXPECT_EQ(list->Angle(), 0);
    EXPECT_THAT(out, ElementsAre(true, false));
}

// Strong pulls in both directions run a finite and an endless list past its ends. Five pulls with
// two stop events each give 10 entries, and an index outside 1 to 10 would name an item that does
// not exist.
TEST_F(ScrollViewProTest, AnAnimationStopsAtAnExistingItem) {
    for (const char* fields : {R"("connectBeginEnd": false)", R"("connectBeginEnd": true)"}) {
        Make(10, fields);
        for (const float way : {500, 500, -500, -500, -500}) {
            Pull(way);
            Release({300 + way, 200});
            RunSeconds(3);
        }
        EXPECT_EQ(stops.size(), 10u);
        EXPECT_THAT(stops, testing::Each(testing::AllOf(testing::Ge(1), testing::Le(10)))) << fields;
        // The next list reports into the same vector, so the count of 10 holds only if it starts
        // empty.
        stops.clear();
    }
}

// Once the second finger drags, the first one no longer moves the list: its 20 units from 170 to
// 150 would show as 14.1 degrees. The second finger counts from 480, where its own drag began, so
// after the first is lifted, moving it to 430 adds 50 units or 35.25 degrees.
TEST_F(ScrollViewProTest, ASecondFingerContinuesTheDragWithoutAJump) {
    Make(20);
    Pull(-100);
    const float angle = list->Angle();
    Press({500, 200}, 1);
    MoveTo({480, 200}, 1);
    MoveTo({150, 200});
    RunSeconds(0.3);
    EXPECT_NEAR(list->Angle(), angle, 0.1f);

    Release({150, 200});
    MoveTo({430, 200}, 1);
    RunSeconds(0.3);
    EXPECT_NEAR(list->Angle(), angle - 35.25f, 0.1f);
}

// The finger is lifted while the list is inactive, so the list has to settle without the end of
// the drag. From 70.5 degrees beyond the start it returns to item 1; from -70.5 it goes to the
// nearest item at -60, unlike a normal release, which would go on to -120.
TEST_F(ScrollViewProTest, AListDisabledDuringADragShowsAWholeItemInFrontAgain) {
    for (const auto& [way, shown] : {std::pair(200, "1 2 3 4 5"), {-100, "2 3 4 5 6"}}) {
        Make(20);
        Pull(way);
        list->Owner().SetActive(false);
        Release({300, 200});
        list->Owner().SetActive(true);
        RunSeconds(1);
        EXPECT_EQ(InWindow(), shown);
        // std::remainder measures from the nearest multiple, so an angle slightly short of a whole
        // item gives a value near 0, where std::fmod would give almost a full space.
        EXPECT_NEAR(std::remainder(list->Angle(), list->angleSpace()), 0, 0.01f);
    }
}

// A reference size twice the screen makes one pixel two units. 50 pixels are then 100 units and
// turn the list by the same 70.5 degrees as 100 pixels do on an unscaled canvas. The frame before
// Make lets the scaler take effect first.
TEST_F(ScrollViewProTest, ADragScrollsTheSameDistanceOnEveryScreen) {
    canvas->Owner().AddComponent<CanvasScaler>()->referenceSize = {1200, 800};
    RunFrame();
    Make(20);
    Pull(-50);
    EXPECT_NEAR(list->Angle(), -70.5f, 0.1f);
}

TEST_F(ScrollViewProTest, AFlingBeyondTheEndBrakesAndReturns) {
    Make(10);
    Drag({500, 200}, {100, 200}, 5);
    float lowest = 0;
    for (int frame = 0; frame < 180; ++frame) {
        RunFrame();
        lowest = std::min(lowest, list->Angle());
    }
    // With 10 items the end is at -300 degrees. The lowest angle has to pass it, otherwise the
    // test would not show any return.
    EXPECT_LT(lowest, list->angleMin());
    EXPECT_EQ(list->Angle(), list->angleMin());
    EXPECT_EQ(list->curIndex, 6);
}

// The last position is repeated, so the finger rests for 0.3 seconds before it is lifted. The list
// then goes to item 3, as after the same drag in fast frames, although single frames moved the
// finger by 50 units.
TEST_F(ScrollViewProTest, AShortDragInSlowFramesDoesNotFlingTheList) {
    Make(20);
    Press({300, 200});
    for (const float x : {270, 220, 170, 170}) {
        clock.Advance(0.3);
        MoveTo({x, 200});
    }
    Release({170, 200});
    RunSeconds(2);
    EXPECT_EQ(InWindow(), "3 4 5 6 7");
}

// SetShowNum builds new instances; if drag handlers were attached twice on the way, one drag would
// raise two start events.
TEST_F(ScrollViewProTest, EachDragIsReportedOnceAfterThePoolWasRecreated) {
    Make(20, R"("useShowNum": true, "showNum": 6)");
    list->SetShowNum(8);
    int starts = 0;
    list->onStartMove.Add([&] { ++starts; });
    Drag({500, 200}, {400, 200});
    EXPECT_EQ(starts, 1);
}

// In this layout the last item itself can come to the front, so the end is 9 spaces from the
// start, not 5. angleSpace is read after SetShowNum, so the expected angle is in the spacing then
// in force.
TEST_F(ScrollViewProTest, MoreInstancesKeepTheItemInFrontAndTheEndOfTheList) {
    Make(10, R"("type": "List", "showNum": 5, "radius": 600)");
    list->set_index(9);
    list->SetShowNum(12);
    EXPECT_NEAR(list->Angle(), 8 * -list->angleSpace(), 0.01f);
    Drag({500, 200}, {100, 200});
    RunSeconds(2);
    EXPECT_EQ(stops.back(), 10);
    EXPECT_NEAR(list->Angle(), 9 * -list->angleSpace(), 0.01f);
}

TEST_F(ScrollViewProTest, AListBeyondItsEndReturnsAlthoughItGetsMoreInstancesOrIsTouched) {
    Make(10, R"("type": "List", "showNum": 5)");
    Pull(200);
    Release({530, 200});
    RunSeconds(0.1);
    // Makes sure that the list is still on its way back, since the pool has to grow in the middle
    // of the return.
    ASSERT_GT(list->Angle(), 1);
    list->SetShowNum(12);
    RunSeconds(1);
    EXPECT_EQ(list->Angle(), 0);

    list->set_index(10);
    // The front is nine items past the end of a list of one. The short touch that follows must not
    // cancel the return.
    list->SetMaxNum(1);
    Press({300, 200});
    MoveTo({330, 200});
    Release({330, 200});
    RunSeconds(1);
    EXPECT_EQ(list->Angle(), 0);
}

// From item 1, item 9 is two steps back across the seam instead of eight forward. From 9 to 2 it
// is three steps forward through 10 and 1, and the wait of 0.3 seconds is too short for the seven
// steps of the other way.
TEST_F(ScrollViewProTest, AnEndlessListMovesInTheShorterDirection) {
    Make(10, R"("connectBeginEnd": true)");
    list->tweenToIndex(9, /*moveslow=*/false);
    RunSeconds(1);
    EXPECT_EQ(InWindow(), "9 10 1 2 3");
    list->tweenToIndex(2, /*moveslow=*/false);
    RunSeconds(0.3);
    EXPECT_EQ(InWindow(), "2 3 4 5 6") << "three items take 0.25 s, seven items more than 0.5 s";
}

TEST_F(ScrollViewProTest, TheWheelScrollsOneItemPerNotchAndStopsAtTheEnd) {
    Make(10);
    MoveTo({300, 200});
    for (const auto& [notches, shown] : {std::pair(-2.0f, "3 4 5 6 7"), {-20, "6 7 8 9 10"}, {1, "5 6 7 8 9"}}) {
        Input::Post(WheelInput{{0, notches}});
        RunSeconds(1);
        EXPECT_EQ(InWindow(), shown);
    }
}

// Pulling 30 units turns the list by about 21 degrees, a third of an item, so item 1 is partly out
// and item 6 partly in. Item 3 is fully visible and nothing changes, while item 6 comes to the
// front. tweenToNear with isBottom puts it at the far edge instead.
TEST_F(ScrollViewProTest, OnlyAPartlyHiddenItemIsScrolledIntoView) {
    Make(20);
    Pull(-30);
    for (const auto& [index, shown] : {std::pair(3, "1 2 3 4 5"), {6, "6 7 8 9 10"}}) {
        list->fullDisplayItem(index);
        RunSeconds(0.4);
        EXPECT_EQ(InWindow(), shown);
    }
    list->tweenToNear(6, /*isBottom=*/true);
    RunSeconds(0.4);
    EXPECT_EQ(InWindow(), "2 3 4 5 6");
}

TEST_F(ScrollViewProTest, ACompletelyVisibleItemIsNotScrolled) {
    for (const char* fields :
         {R"("type": "NormalList")", R"("type": "List", "showNum": 9, "radius": 700)", R"("connectBeginEnd": true)"}) {
        // The second character is t for the fields that begin with "type", so the finite lists get
        // 5 + 15 = 20 items and the endless one gets 5.
        Make(5 + 15 * (fields[1] == 't'), fields);
        for (int front = 1; front <= 5; ++front) {
            list->tweenToIndex(front, /*moveslow=*/false);
            RunSeconds(1);
            const float angle = list->Angle();
            for (int place = 0; place < list->showNum(); ++place) {
                const SceneObject& item = *list->GetSVItemGameObject(place);
                // Skips items that reach over the edge of the window. Half the width is 50 times
                // the scale, and the extra 0.01 keeps an item that ends exactly at 250 among the
                // visible ones.
                if (std::abs(item.LocalPosition().x) + 50 * item.LocalScale().x > 250.01f) continue;
                list->fullDisplayItem(*Strings::ParseNumber<int>(item.Name()));
                RunSeconds(0.4);
                EXPECT_EQ(list->Angle(), angle) << fields << ": " << item.Name() << " with " << front << " in front";
            }
        }
    }
}

TEST_F(ScrollViewProTest, ADynamicListShowsOneMoreItem) {
    Make(3, R"("isDynamicList": true)");
    EXPECT_EQ(InWindow(), "1 2 3 4");
}

TEST_F(ScrollViewProTest, ItemsOfAListAndACarouselShrinkWithTheirDistanceFromTheFront) {
    for (const std::string layout : {"List", "Cycle"}) {
        Make(10, R"("showNum": 4, "alignType": "Bottom", "type": ")" + layout + "\"");
        const SceneObject& front = *list->GetSVItemGameObject(0);
        const SceneObject& side = *list->GetSVItemGameObject(1);
        EXPECT_THAT(front.LocalPosition(), IsNear(Vector2(0, 0)));
        EXPECT_EQ(front.LocalScale().x, 1);
        // The smaller item stays aligned at the bottom: at a scale of 0.75 its height is 75, and
        // moving it down by (100 - 75) / 2 = 12.5 keeps its lower edge at -50.
        EXPECT_THAT(side.LocalPosition(), IsNear(Vector2(layout == "List" ? 150 : 300, -12.5f)));
        EXPECT_NEAR(side.LocalScale().x, 0.75f, 0.001f);
    }
}

// Wrapping an angle around an endless list of length zero could divide by zero, so the angle must
// still be a finite number after a drag and a jump.
TEST_F(ScrollViewProTest, AListWithoutItemsOrInstancesIsEmpty) {
    for (const char* fields : {R"("connectBeginEnd": true)", R"("type": "List", "connectBeginEnd": true)"}) {
        Make(0, fields);
        Drag({500, 200}, {100, 200});
        list->tweenToIndex(3, /*moveslow=*/false);
        RunSeconds(3);
        EXPECT_TRUE(std::isfinite(list->Angle()));
    }
    EXPECT_EQ(fills, 0);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

// The counter is created after Make, so building the pool is not counted. Steps of 997 replace all
// visible items at each jump, and the names of at most six digits that the fill handler sets fit
// into the internal buffer of common std::string implementations.
TEST_F(ScrollViewProTest, ScrollingAllocatesNothing) {
    Make(100'000);
    const AllocationCounter allocations;
    for (int index = 1; index < 100'000; index += 997) list->set_index(index);
    EXPECT_EQ(allocations.Count(), 0u);
}

TEST(ScrollEasing, EveryCurveIsContinuousFromZeroToOne) {
    // The loop ends at EASE_IN_TO_OUT_ELASTIC, so a curve added after this enumerator would not be
    // tested.
    for (int number = 0; number <= static_cast<int>(ScrollEasing::EASE_IN_TO_OUT_ELASTIC); ++number) {
        const auto easing = static_cast<ScrollEasing>(number);
        float last = 0;
        for (int step = 0; step <= 1000; ++step) {
            const float value = Eased(easing, static_cast<float>(step) / 1000);
            // std::exchange stores the new value and returns the previous one, so neighbouring
            // samples are compared. As last begins at 0, step 0 also checks that the curve starts
            // there.
            ASSERT_NEAR(value, std::exchange(last, value), 0.02f) << number << " at " << step;
        }
        EXPECT_NEAR(last, 1, 1e-5f);
    }
}

}  // namespace
