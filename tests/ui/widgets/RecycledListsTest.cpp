/*
 * Tests a horizontal card row and a vertical list with sections, both of which reuse a few cells
 * for long data. The fixtures register fill callbacks that record or name the cells, and the tests
 * compare those records after scrolling, tapping and showing new data. World positions are worked
 * out from the fixed sizes in the scene descriptions. New cells can change what is visible, so the
 * section tests run a frame before reading it.
 */
#include "engine/platform/Input.h"
#include "tests/support/AllocationCounter.h"
#include "tests/support/UiTest.h"
#include "ui/behaviours/UIDrag.h"
#include "ui/widgets/lists/CardRow.h"
#include "ui/widgets/lists/SectionList.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The view is from (50, 150) to (350, 250). Cards are 90 wide, with a spacing of 10.
class CardRowTest : public UiTest {
protected:
    // Members are initialized before this body runs, so the callbacks may safely refer to the
    // record lists. The card's own name counts from 0, the index passed in from 1.
    CardRowTest() {
        row->Init([this](Ref<SceneObject> cell, int index) {
            filled.push_back(cell->Name() + ":" + std::to_string(index));
            cell->GetComponent<UIDrag>()->Init(Noting("begin"), nullptr, Noting("end"), index);
        });
    }
    // Returns a handler that notes the step with the card's name, for example "begin2".
    UIDrag::Handler Noting(std::string step) {
        return [this, step](Ref<SceneObject> cell, const PointerEvent&) { drags.push_back(step + cell->Name()); };
    }
    float LeftEdgeOf(const std::string& name) { return At<UiRect>("Row/Content/" + name)->WorldExtent().x; }

    Ref<UI::CardRow> row = Show(R"({"name": "Row", "components": {"UiRect": {"size": [300, 100]}, "Image": {},
        "ScrollArea": {"content": "Content", "horizontal": true, "vertical": false, "glide": 0, "wheelStep": 100},
        "RecyclingList": {"rowTemplates": ["Content/Card"], "spacing": 10}, "CardRow": {}}, "children": [
        {"name": "Content", "components": {"UiRect": {"anchors": "Stretch"}}, "children": [
            {"name": "Card", "components": {"UiRect": {"size": [90, 100]}, "Image": {}, "UIDrag": {}}}]}]})")
                               ->GetComponent<UI::CardRow>();
    std::vector<std::string> filled;
    std::vector<std::string> drags;
};

TEST_F(CardRowTest, ADragAlongTheRowScrollsItAndOtherDragsReachTheCard) {
    row->ShowList(100);
    // Cards repeat every 100 units, so three fill the view of 300 and a fourth waits beyond its
    // edge.
    EXPECT_THAT(filled, ElementsAre("0:1", "1:2", "2:3", "3:4"));
    RunFrame();

    Drag({300, 200}, {180, 205});
    const float scrolledTo = LeftEdgeOf("2");
    // Card 2 starts at 50 + 2 * 100 = 250 and follows the drag of 120 to the left.
    EXPECT_NEAR(scrolledTo, 250 - 120, 13);
    EXPECT_THAT(drags, IsEmpty());

    // This drag is mostly vertical, so it belongs to the card. The row is refilled in the middle
    // of it, which must neither lose the end event nor scroll.
    Press({180, 200});
    MoveTo({185, 300});
    row->ShowList(99);
    Release({185, 300});
    EXPECT_THAT(drags, ElementsAre("begin2", "end2"));
    EXPECT_EQ(LeftEdgeOf("2"), scrolledTo);
}

TEST_F(CardRowTest, AShorterRowKeepsItsScrollPositionAsFarAsPossible) {
    row->ShowList(100);
    // The pointer has to be over the row for the wheel to reach it.
    MoveTo({200, 200});
    // 20 notches of 100 units scroll by 20 cards, which puts card 20 at the left edge of the view.
    Input::Post(WheelInput{{0, -20}});
    RunFrames(2);
    EXPECT_FLOAT_EQ(LeftEdgeOf("20"), 50);

    row->ShowList(50);
    EXPECT_FLOAT_EQ(LeftEdgeOf("20"), 50);
    row->ShowList(10);
    // Ten cards are 990 wide, so the position is held back until the last card touches the right
    // edge at 350.
    EXPECT_FLOAT_EQ(LeftEdgeOf("9"), 350 - 90);
    row->ShowList(0);
    EXPECT_THAT(At<UiRect>("Row/Content")->Owner().GetComponentsBelow<UIDrag>(Among::Active), IsEmpty());
    // Unused cells may remain as inactive children, but the limit shows that they are reused
    // instead of piling up.
    EXPECT_LE(At<UiRect>("Row/Content")->Owner().ChildCount(), 6);
}

TEST_F(CardRowTest, AFillCallbackMayShortenTheRow) {
    row->Init([this](Ref<SceneObject>, int index) {
        // Shortens the row while the outer call is still filling it. The inner call passes only
        // the indices 1 and 2, so it does not recurse, and the outer one must not add cards
        // afterwards.
        if (index == 3) row->ShowList(2);
    });
    row->ShowList(100);

    EXPECT_EQ(At<UiRect>("Row/Content")->Owner().GetComponentsBelow<UIDrag>(Among::Active).size(), 2u);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

/// The view is from y 100 to 300. Headers are 20 high and rows 50 high. Both are named by their numbers.
class SectionListTest : public UiTest {
protected:
    SectionListTest() {
        // Names carry the numbers from the callbacks, such as "H2" or "2.1", so the expectations
        // show order and numbering at once.
        list->Init([](Ref<SceneObject> header, int section) { header->SetName("H" + std::to_string(section)); },
                   [](Ref<SceneObject> row, int section, int number) {
                       row->SetName(std::to_string(section) + "." + std::to_string(number));
                   },
                   [this](Ref<SceneObject>, int section, int number) { taps.emplace_back(section, number); });
    }
    /// The names of all visible headers and rows, from top to bottom.
    std::vector<std::string> Seen() {
        RunFrame();
        // Heights are negated because y grows upwards and the map sorts ascending. Two cells at
        // the same height would join their names and fail the comparison.
        std::map<float, std::string> byHeight;
        for (const Ref<UiRect>& rect : list->Owner().GetComponentsBelow<UiRect>(Among::Active)) {
            // Objects with children are containers, not cells.
            if (rect->Owner().ChildCount() == 0) byHeight[-rect->WorldExtent().y] += rect->Owner().Name();
        }
        std::vector<std::string> names;
        for (const auto& [height, name] : byHeight) names.push_back(name);
        return names;
    }

    Ref<UI::SectionList> list = Show(R"({"name": "List", "components": {"UiRect": {"size": [200, 200]}, "Image": {},
        "ScrollArea": {"content": "Content", "glide": 0},
        "RecyclingList": {"rowTemplates": ["Content/Header", "Content/Row"]}, "SectionList": {}}, "children": [
        {"name": "Content", "components": {"UiRect": {"anchors": "Stretch"}}, "children": [
            {"name": "Header", "components": {"UiRect": {"size": [200, 20]}, "Image": {}}},
            {"name": "Row", "components": {"UiRect": {"size": [200, 50]}, "Image": {}}}]}]})")
                                    ->GetComponent<UI::SectionList>();
    std::vector<std::pair<int, int>> taps;
};

TEST_F(SectionListTest, ATapOnAHeaderHidesOrShowsItsRows) {
    list->ShowList({3, 0, 2});
    // H1 and its rows take 170, H3 ends at 190, and so only 10 units of 3.1 fit into the view of
    // 200. Section 2 has no rows and no header.
    EXPECT_THAT(Seen(), ElementsAre("H1", "1.1", "1.2", "1.3", "H3", "3.1"));

    Tap({200, 290});
    EXPECT_THAT(Seen(), ElementsAre("H1", "H3", "3.1", "3.2"));
    // With section 1 folded, H3 has moved up to between 260 and 280.
    Tap({200, 270});
    EXPECT_THAT(Seen(), ElementsAre("H1", "H3"));
    Tap({200, 290});
    // Section 3 stays folded while section 1 opens again.
    EXPECT_THAT(Seen(), ElementsAre("H1", "1.1", "1.2", "1.3", "H3"));
    EXPECT_THAT(taps, IsEmpty());
}

TEST_F(SectionListTest, ATapOnARowIsReportedOnceAndADragIsNot) {
    list->ShowList({1, 100000});
    // Showing the same data twice must not make a later tap count twice.
    list->ShowList({1, 100000});
    RunFrame();
    Drag({120, 260}, {280, 260});
    Drag({120, 290}, {280, 290});
    // The finger starts and ends on row 2.1, yet the movement makes it a drag. It also scrolls H1
    // out of the view, which the next list shows.
    Drag({200, 165}, {200, 205});
    EXPECT_THAT(taps, IsEmpty());
    EXPECT_THAT(Seen(), ElementsAre("1.1", "H2", "2.1", "2.2", "2.3"));

    At<ScrollArea>("List")->SetNormalizedPosition(1, 0);
    RunFrame();
    Tap({200, 110});
    // At the lower end the last row covers y 100 to 150. Both numbers count from 1.
    EXPECT_THAT(taps, ElementsAre(std::pair(2, 100000)));
}

TEST_F(SectionListTest, ASectionWithoutRowsHasNoHeader) {
    list->ShowList({0, 1, 0, 0, 1, 0});
    // Sections keep their original numbers when empty ones are left out.
    EXPECT_THAT(Seen(), ElementsAre("H2", "2.1", "H5", "5.1"));
    Tap({200, 290});
    EXPECT_THAT(Seen(), ElementsAre("H2", "H5", "5.1"));
    list->ShowList({0, 0});
    EXPECT_THAT(Seen(), IsEmpty());
}

TEST_F(SectionListTest, ScrollingByWholeRowsAllocatesNothing) {
    // The fixture's callbacks build strings, which would be counted as allocations, so empty ones
    // replace them.
    list->Init([](Ref<SceneObject>, int) {}, [](Ref<SceneObject>, int, int) {}, [](Ref<SceneObject>, int, int) {});
    list->ShowList({100000});
    const Ref<ScrollArea> area = At<ScrollArea>("List");
    const auto scrollToRow = [&](int row) {
        // Past the header of 20 this puts the middle of a row at the top edge, so each step brings
        // in a new row. The event is raised by hand because the content is moved directly.
        area->content->SetAnchoredPosition({0, 45 + 50 * static_cast<float>(row)});
        area->onValueChanged.Invoke({});
    };
    // Warms up: cells and buffers made during the first steps are not counted.
    for (int row = 0; row < 10; ++row) scrollToRow(row);

    const AllocationCounter allocations;
    for (int row = 10; row < 100; ++row) scrollToRow(row);
    EXPECT_EQ(allocations.Count(), 0u);
    // The last step scrolls to 4995, inside row 100, which spans 4970 to 5020.
    EXPECT_TRUE(At<RecyclingList>("List")->ShownRow(100));
}

}  // namespace
