/*
 * Checks which events an item inside a scrolling list reports for simulated presses, holds and
 * drags, and which drags go to the list instead. Handlers write event names into one shared list
 * of strings, and tests compare its order and often empty it with std::exchange between steps. The
 * listener reports clicks at the end of the frame, later than the button's own handler, so several
 * tests change or disable the item in between. Further tests attach a ScrollRectFilter, which
 * decides by direction whether the item or the list gets a drag. A listener that is already set up
 * needs a Reset to take such a filter into account.
 */
#include "ui/input/EventTriggerListener.h"

#include "engine/tasks/Scheduler.h"
#include "engine/ui/controls/Button.h"
#include "tests/support/UiTest.h"
#include "ui/input/EventTriggerListenerWithoutDrag.h"
#include "ui/input/ScrollRectFilter.h"
#include "ui/input/TouchIgnore.h"

namespace Qelt {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum EventTriggerType;

/// An item with a listener in the middle of the screen, three levels inside a horizontal list.
class EventTriggerListenerTest : public UiTest {
protected:
    static constexpr Vector2 kMiddle{200, 200};

    // Repetitions in a row are noted once, because Drag and LongPressInProgress arrive any number
    // of times during one gesture. Two clicks with nothing between them therefore also look like
    // one.
    UIEvent::Listener Noting(std::string name) {
        return [this, name](Ref<SceneObject>, const PointerEvent&) {
            if (heard.empty() || heard.back() != name) heard.push_back(name);
        };
    }
    // Adds to the handlers that are already there, so a test can call it again to listen for more.
    void Record(std::initializer_list<EventTriggerType> types) {
        for (const EventTriggerType type : types) listener->AddListener(type, Noting(EnumName(type)));
    }
    void Hold(double seconds) {
        Press(kMiddle);
        RunSeconds(seconds);
        Release(kMiddle);
        // The extra frame gives a click that is reported at the end of the frame time to arrive.
        RunFrame();
    }
    // Horizontal offset of the list's content, 0 as long as the list has not been dragged.
    float Scrolled() { return list->GetComponent<ScrollArea>()->content->AnchoredPosition().x; }

    // Members are initialized in the order of declaration: the item is looked up in the list, and
    // the listener is attached to the item. Keep these three in this order.
    Ref<SceneObject> list = Show(R"({"name": "List", "components": {"UiRect": {"size": [400, 400]},
        "ScrollArea": {"content": "Content", "horizontal": true, "vertical": false, "ends": "Free", "glide": 0}},
        "children": [{"name": "Content", "components": {"UiRect": {}}, "children": [{"name": "Cell", "children": [
            {"name": "Item", "components": {"UiRect": {"size": [200, 200]}, "Image": {}, "Button": {}}}]}]}]})");
    Ref<SceneObject> item = list->Find("Content/Cell/Item");
    Ref<EventTriggerListener> listener = EventTriggerListener::Get(item);
    std::vector<std::string> heard;
};

TEST_F(EventTriggerListenerTest, ButtonAndListenerBothReceiveTapsAndDrags) {
    // Drag needs its qualifier because the fixture's function of the same name hides the
    // enumerator.
    Record({Down, Up, Click, BeginDrag, EventTriggerType::Drag, EndDrag});
    item->GetComponent<Button>()->onClick.Add([&] { heard.push_back("Button"); });
    Tap(kMiddle);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("Down", "Up", "Button", "Click"));
    Drag(kMiddle, {230, 200});
    // The pointer is released while still over the item, so the drag also counts as a click, and
    // EndDrag comes last.
    EXPECT_THAT(heard, ElementsAre("Down", "BeginDrag", "Drag", "Up", "Button", "Click", "EndDrag"));
}

TEST_F(EventTriggerListenerTest, TheClickIsReportedAtTheEndOfTheFrameEvenIfTheControlWasDisabled) {
    Record({Click});
    Press(kMiddle);
    // The coroutine gets what it needs as parameters, which are copied into its frame. Captures
    // would stay in the lambda object and be valid only as long as that exists.
    const auto switchOff = [](Ref<Button> button, std::vector<std::string>* heard) -> Task {
        co_await Wait::NextFrame();
        button->SetInteractable(false);
        heard->push_back("Off");
    };
    // The task resumes after the tap was recognized but before the click is reported. The expected
    // order, Off before Click, depends on this.
    listener->StartTask(switchOff(item->GetComponent<Button>(), &heard));
    Release(kMiddle);
    Tap(kMiddle);
    EXPECT_THAT(heard, ElementsAre("Off", "Click"));
}

TEST_F(EventTriggerListenerTest, ATapOnAnObjectThatWasDisabledDuringItIsIgnored) {
    Record({Click});
    item->GetComponent<Button>()->onClick.Add([&] { heard.push_back("Button"); });
    // Switches the object off and on within one frame. It looks unchanged afterwards, but what it
    // knew about the press is gone.
    const auto replace = [](Ref<SceneObject> shown) -> Task {
        co_await Wait::NextFrame();
        shown->SetActive(false);
        shown->SetActive(true);
    };
    Press(kMiddle);
    Scheduler::Start(replace(item));
    // The button has already handled the release when the item is replaced, but the listener's
    // click is still pending and gets lost.
    Release(kMiddle);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("Button"));

    Press(kMiddle);
    Scheduler::Start(replace(item));
    // Here the replacement happens before the release, so the button forgets the press as well.
    RunFrames(2);
    Release(kMiddle);
    EXPECT_THAT(heard, IsEmpty());
    Tap(kMiddle);
    EXPECT_THAT(heard, ElementsAre("Button", "Click"));
}

TEST_F(EventTriggerListenerTest, ADisabledControlSuppressesAllEvents) {
    Record({Down, Up, Click, BeginDrag, LongPressBegin});
    item->GetComponent<Button>()->SetInteractable(false);
    Tap(kMiddle);
    Hold(0.5);
    Drag(kMiddle, {230, 200});
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(EventTriggerListenerTest, ALongPressSuppressesTheClickIfItHasListeners) {
    Record({Click});
    // Nobody listens for long presses yet, so even two seconds count as a click.
    Hold(2);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("Click"));

    Record({LongPressBegin, LongPressInProgress, LongPressInterupt, LongPressEnd});
    // The progress keeps the value it had at the release: about half after 0.65 seconds, 1 after a
    // complete long press, and 0 when the press was too short to begin one.
    const std::tuple<double, std::vector<std::string>, float> cases[] = {
        {0.65, {"LongPressBegin", "LongPressInProgress", "LongPressInterupt"}, 0.5f},
        {1.2, {"LongPressBegin", "LongPressInProgress", "LongPressEnd"}, 1},
        {0.2, {"Click"}, 0},
    };
    for (const auto& [seconds, events, progress] : cases) {
        Hold(seconds);
        EXPECT_EQ(std::exchange(heard, {}), events) << seconds;
        EXPECT_NEAR(listener->LongPressProgress, progress, 0.03f) << seconds;
    }
}

TEST_F(EventTriggerListenerTest, APressIsForgottenWhenThePanelCloses) {
    Record({LongPressBegin, LongPressInterupt});
    // The panel is closed either after the press has been handled or from inside the handler of
    // the press itself.
    for (const bool closedByThePress : {false, true}) {
        if (closedByThePress)
            listener->onDown().Add([&](Ref<SceneObject>, const PointerEvent&) { list->SetActive(false); });
        Press(kMiddle);
        list->SetActive(false);
        Release(kMiddle);
        list->SetActive(true);
        // A press that was still remembered would begin a long press during this second.
        RunSeconds(1);
        EXPECT_FALSE(listener->IsPressd());
    }
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(EventTriggerListenerTest, OnlyAListNamedScrollViewSharesTheItemsDrags) {
    RunFrame();
    Drag(kMiddle, {300, 200});
    EXPECT_EQ(Scrolled(), 0);

    // The list is renamed, and a new listener is created so that the new name is taken into
    // account.
    DestroyNow(listener);
    list->SetName("scroll_view");
    EventTriggerListener::Get(item);
    Drag(kMiddle, {300, 200});
    // The list follows 90 of the 100 pixels, because it starts to move only after the first 10.
    EXPECT_NEAR(Scrolled(), 90, 0.1f);
}

TEST_F(EventTriggerListenerTest, AFilterForwardsDragsAlongTheListToTheList) {
    list->AddComponent<ScrollRectFilter>()->m_kScrollRect = list->GetComponent<ScrollArea>();
    listener->Reset();
    Record({Down, Click, BeginDrag, EndDrag});
    Hold(1.1);
    // Moving 50 both ways is not mainly along the list, so the item keeps the drag. With 60 to 50,
    // the next drag belongs to the list.
    Drag(kMiddle, {250, 250});
    // With a filter, neither Down nor a click after a hold of 1.1 seconds is reported. The hold of
    // 0.5 seconds below still clicks.
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("BeginDrag", "EndDrag"));
    EXPECT_EQ(Scrolled(), 0);

    Drag(kMiddle, {260, 250});
    EXPECT_GT(Scrolled(), 40);
    Hold(0.5);
    EXPECT_THAT(heard, ElementsAre("Click"));
}

TEST_F(EventTriggerListenerTest, AFilterTreatsEachFingerSeparately) {
    const auto area = list->GetComponent<ScrollArea>();
    list->AddComponent<ScrollRectFilter>()->m_kScrollRect = area;
    listener->Reset();
    Record({BeginDrag, EndDrag});
    Press(kMiddle);
    // The first finger moves along the list and drags it, while the second moves across and drags
    // the item. Lifting one must end only its own drag.
    MoveTo({220, 200});
    Press(kMiddle, 1);
    MoveTo({200, 220}, 1);
    ASSERT_TRUE(area->IsDragged());
    Release({220, 200});
    EXPECT_FALSE(area->IsDragged());
    EXPECT_THAT(heard, ElementsAre("BeginDrag"));
    Release({200, 220}, 1);
    EXPECT_THAT(heard, ElementsAre("BeginDrag", "EndDrag"));
}

TEST_F(EventTriggerListenerTest, AnItemThatIsDisabledDuringADragEndsTheDragOfItsList) {
    const auto area = list->GetComponent<ScrollArea>();
    const auto filter = list->AddComponent<ScrollRectFilter>();
    filter->m_kScrollRect = area;
    for (const bool filtered : {false, true}) {
        // The listener can pass drags on directly or through the filter. Exactly one way is set in
        // each round, so both are tested separately.
        listener->rect = filtered ? nullptr : area;
        listener->SRFilter = filtered ? filter : nullptr;
        item->SetActive(true);
        Press(kMiddle);
        MoveTo({220, 200});
        ASSERT_TRUE(area->IsDragged());
        item->SetActive(false);
        // The disabled item may no longer hear of this release, so it has to end the drag of the
        // list on its own.
        Release({220, 200});
        EXPECT_FALSE(area->IsDragged()) << filtered;
    }
}

TEST_F(EventTriggerListenerTest, TheListenerWithoutDragLeavesDragsToTheList) {
    // The ordinary listener has to go first, since it would keep the drags for itself.
    DestroyNow(listener);
    const auto plain = item->AddComponent<EventTriggerListenerWithoutDrag>();
    plain->AddListener("onClick", Noting("Click"));
    EXPECT_EQ(plain->GetUIEventByType("onDrag"), nullptr);
    Drag(kMiddle, {250, 200});
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_GT(Scrolled(), 30);
    Tap(item);
    EXPECT_THAT(heard, ElementsAre("Click"));
}

TEST_F(EventTriggerListenerTest, HandlersAreRemovedOneByOneOrAllAtOnceAndMistakesAreLogged) {
    const UIEvent::Listener first = Noting("first");
    listener->AddListener("onDown", first);
    listener->AddListener("onDown", Noting("second"));
    listener->AddListener("onUp", Noting("up"));
    listener->RemoveListener(Down, first);
    // Without a handler to look for, every handler of the event is removed. The line above removes
    // only the one given, and also shows that names and enumerators address the same event.
    listener->RemoveListener("onUp", nullptr);
    Tap(kMiddle);
    EXPECT_THAT(heard, ElementsAre("second"));

    // Names cover fewer events than the enumerators: LongPressBegin is accepted as a type in other
    // tests, but not by this name.
    listener->AddListener("onLongPressBegin", first);
    listener->AddListener(Select, first);
    listener->AddListener("onClick", nullptr);
    EXPECT_THAT(log.Texts(LogLevel::Warning),
                ElementsAre("GameObject 'Item' 添加事件 'onLongPressBegin' 监听失败: 该事件类型不存在",
                            "GameObject 'Item' 添加事件 'Select' 监听失败: 该事件类型不存在",
                            "GameObject 'Item' 添加事件 'onClick' 监听失败: 事件响应为空"));
}

TEST_F(EventTriggerListenerTest, TouchIgnoreLetsThePointerThrough) {
    Record({Click});
    const auto cover = Show(R"({"name": "Cover", "components": {"UiRect": {"anchors": "Stretch"}, "Image": {},
                                                                "TouchIgnore": {"isEnable": false}}})");
    Tap(kMiddle);
    EXPECT_THAT(heard, IsEmpty());
    // Enabled means that the cover ignores touches. While it is false, the cover blocks the item
    // like any other image.
    cover->GetComponent<TouchIgnore>()->isEnable = true;
    Tap(kMiddle);
    EXPECT_THAT(heard, ElementsAre("Click"));
}

}  // namespace
}  // namespace Qelt
