/*
 * Checks which scene objects hear about a touch, and in what order. The tests attach recording
 * components to a small scene of a list, an item and a bin, send finger input through the fixture
 * and compare the shared list of heard events with the expected sequence. Recorded events carry
 * the name of the receiving object, so a sequence shows both receiver and order. The last test
 * asks the hit search directly, without a touch.
 */
#include "engine/platform/Input.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/pointer/UiEvents.h"
#include "engine/ui/pointer/UiHits.h"
#include "tests/support/UiTest.h"

namespace {

using testing::ElementsAre;

std::vector<std::string> heard;

// Leaving is recorded but entering is not, so the expected sequences hold exits without matching
// entries.
class Tapped : public Component, public PressHandler, public ClickHandler, public HoverHandler, public SelectHandler {
public:
    void WhenPressed(const PointerEvent&) override { Note("press"); }
    void WhenReleased(const PointerEvent&) override { Note("release"); }
    void WhenClicked(const PointerEvent& event) override { Note(event.dragging ? "dragging click" : "click"); }
    void WhenPointerLeft(const PointerEvent&) override { Note("exit"); }
    void WhenSelected(const SelectionEvent&) override { Note("select"); }
    void WhenDeselected(const SelectionEvent&) override { Note("deselect"); }

protected:
    void Note(const std::string& event) { heard.push_back(Owner().Name() + " " + event); }
};

class Dragged : public Tapped, public DragHandler, public DropHandler {
public:
    void WhenDragBegan(const PointerEvent&) override { Note("begin"); }
    void WhenDragged(const PointerEvent&) override { Note("drag"); }
    void WhenDragEnded(const PointerEvent&) override { Note("end"); }
    void WhenDroppedOn(const PointerEvent& event) override { Note("drop of " + event.dragged->Name()); }
};

// The component is gone once it has destroyed itself, so the throw after that uses none of its
// members.
class SelfDestroying : public Component, public PressHandler {
public:
    void WhenPressed(const PointerEvent&) override {
        DestroyNow(this);
        throw std::runtime_error("broken handler");
    }
};

/// A list on the left half of the screen with an item in its middle, and a bin on the right half.
class PointerTest : public UiTest {
protected:
    // The screen is 400 wide. The list spans x 0 to 200 and the item x 50 to 150, so this is the
    // item's centre.
    static constexpr Vector2 kOnItem{100, 200};
    static constexpr Vector2 kOnBin{300, 200};

    std::vector<std::string> NamesAt(Vector2 point) {
        std::vector<std::string> names;
        for (const UiHit& hit : UiHits::At(point)) names.push_back(hit.object->Name());
        return names;
    }

    // The item has no image of its own. Its transparent icon takes the hit, and events climb from
    // there to the nearest object with an enabled handler.
    Ref<SceneObject> list = Show(R"({"name": "List", "components": {"UiRect": {"anchors": [0, 0, 0.5, 1]}, "Image": {}},
        "children": [{"name": "Item", "components": {"UiRect": {"size": [100, 100]}}, "children": [
            {"name": "Icon", "components": {"UiRect": {"anchors": "Stretch"}, "Image": {"color": "#00000000"}}}]}]})");
    Ref<SceneObject> item = list->Find("Item");
    Ref<SceneObject> bin =
        Show(R"({"name": "Bin", "components": {"UiRect": {"anchors": [0.5, 0, 1, 1]}, "Image": {}}})");
};

TEST_F(PointerTest, ATapIsSentToAllEnabledHandlersOfTheNearestObject) {
    item->Find("Icon")->AddComponent<Tapped>()->SetEnabled(false);
    item->AddComponent<Tapped>();
    item->AddComponent<Dragged>();
    Press(kOnItem);
    // Nine units are too short for a drag, so the Dragged component hears no begin and the tap
    // still clicks.
    Release(kOnItem + Vector2{9, 0});
    EXPECT_THAT(heard, ElementsAre("Item press", "Item press", "Item release", "Item release", "Item click",
                                   "Item click", "Item exit", "Item exit"));
}

TEST_F(PointerTest, ADragThatEndsOnThePressedObjectClicksBeforeItEnds) {
    item->AddComponent<Dragged>();
    // Ends at x 130, still on the item, which reaches to 150.
    Drag(kOnItem, kOnItem + Vector2{30, 0}, 2);
    EXPECT_THAT(heard, ElementsAre("Item press", "Item begin", "Item drag", "Item drag", "Item release",
                                   "Item dragging click", "Item end", "Item exit"));
}

TEST_F(PointerTest, ADragThatEndsOnAnotherObjectIsADrop) {
    item->AddComponent<Dragged>();
    bin->AddComponent<Dragged>();
    // The single step lands on the bin at once, so the item is left before its drag begins.
    Drag(kOnItem, kOnBin, 1);
    EXPECT_THAT(heard, ElementsAre("Item press", "Item exit", "Item begin", "Item drag", "Item release",
                                   "Bin drop of Item", "Item end", "Bin exit"));
}

TEST_F(PointerTest, ADragOfTheListCancelsPressAndClickOfItsItem) {
    item->AddComponent<Tapped>();
    // The item handles no drags, so the drag goes to the list above it. The item then gets its
    // release as soon as the drag begins, and no click.
    list->AddComponent<Dragged>();
    Drag(kOnItem, kOnItem + Vector2{0, 20}, 1);
    EXPECT_THAT(heard, ElementsAre("Item press", "List begin", "Item release", "List drag", "List drop of List",
                                   "List end", "Item exit", "List exit"));
}

TEST_F(PointerTest, ACancelledTouchEndsWithoutAClick) {
    item->AddComponent<Dragged>();
    Press(kOnItem);
    MoveTo(kOnItem + Vector2{0, 20});
    // The finger is still on the item, at y 220 of 150 to 250, so only the lost focus prevents the
    // click.
    Input::Post(FocusLoss{});
    RunFrame();
    EXPECT_THAT(heard, ElementsAre("Item press", "Item begin", "Item drag", "Item release", "Item end", "Item exit"));
}

TEST_F(PointerTest, FingersAreTrackedSeparatelyAndAPressElsewhereDeselects) {
    item->AddComponent<Tapped>();
    bin->AddComponent<Tapped>();
    UiEvents::Select(item);
    Press(kOnItem, 0);
    // The second finger takes the selection from the item but leaves the first finger's press
    // alone, which still ends in a click.
    Press(kOnBin, 1);
    Release(kOnItem, 0);
    EXPECT_THAT(heard, ElementsAre("Item select", "Item press", "Item deselect", "Bin press", "Item release",
                                   "Item click", "Item exit"));
}

TEST_F(PointerTest, HandlersMayThrowAndTargetsMayBeDestroyedDuringATouch) {
    item->AddComponent<SelfDestroying>();
    item->AddComponent<Dragged>();
    Press(kOnItem);
    // The touch now has no target, so neither the move nor the release may reach the item's
    // handlers.
    DestroyNow(item);
    MoveTo(kOnBin);
    Release(kOnItem);
    EXPECT_THAT(heard, ElementsAre("Item press"));
    EXPECT_THAT(log.Errors(), ElementsAre(testing::HasSubstr("broken handler")));
}

TEST_F(PointerTest, NoEventsAreSentWithoutARunningSystem) {
    item->AddComponent<Tapped>();
    Press(kOnItem);
    // Switching the system off ends the open touch with a release and an exit but no click. The
    // later tap is not heard at all.
    pointerSystem->SetEnabled(false);
    Release(kOnItem);
    Tap(kOnItem);
    EXPECT_THAT(heard, ElementsAre("Item press", "Item release", "Item exit"));
}

TEST_F(PointerTest, HitsAreOrderedFromTheFrontAndRespectMasksAndGroups) {
    // An alpha of 0 hides the group but does not keep it from being hit.
    const auto top = Build(
        R"({"name": "Top", "components": {"Canvas": {"sortingOrder": 1}, "Image": {}, "CanvasGroup": {"alpha": 0}}})");
    Build(R"({"name": "Under", "components": {"Canvas": {"sortingOrder": -1}, "Image": {}}})");
    EXPECT_THAT(NamesAt(kOnItem), ElementsAre("Top", "Icon", "List", "Under"));

    top->GetComponent<CanvasGroup>()->takesHits = false;
    list->GetComponent<Image>()->hitTarget = false;
    // The icon becomes 150 wide and spans x 25 to 175, so x 160 hits it outside its parent.
    At<UiRect>("List/Item/Icon")->SetSizeDifference({50, 0});
    EXPECT_THAT(NamesAt({160, 200}), ElementsAre("Icon", "Under"));
    // The mask cuts hits to the item's own extent, which ends at x 150.
    item->AddComponent("RectMask");
    EXPECT_THAT(NamesAt({160, 200}), ElementsAre("Under"));
}

}  // namespace
