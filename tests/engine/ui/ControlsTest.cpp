/*
 * Drives buttons, toggles, dropdowns and sliders with simulated pointer input, and checks both
 * their state and the events they raise. Most tests attach a listener that appends to a list,
 * perform a series of actions, and compare the whole list at the end, so a missing, extra or
 * misplaced event fails the test. Positions are in screen units with (200, 200) as the middle,
 * where objects without a position are placed.
 */
#include "engine/scene/Templates.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "tests/support/UiTest.h"

namespace {

using testing::ElementsAre;
using enum ControlState;
using ControlsTest = UiTest;

constexpr Vector2 kMiddle{200, 200};
// The path "." names the object itself, so the button tints its own white image, which makes a
// pressed button plain red.
constexpr const char* kButton = R"({"name": "Ok", "components": {"UiRect": {"size": [100, 50]}, "Image": {},
    "CanvasGroup": {}, "Button": {"tinted": ".", "pressedTint": "#FF0000"}}})";

// Records each state that the control announces. It is added after the button has been shown, and
// the expected list starts with the first press.
class RecordedLook : public Component, public ControlLook {
public:
    void ShowState(ControlState state, bool) override { states.push_back(state); }

    std::vector<ControlState> states;
};

TEST_F(ControlsTest, AButtonLooksPressedOnlyUnderTheFingerAndFocusedOnlyByCode) {
    const auto look = Show(kButton)->AddComponent<RecordedLook>();
    Press(kMiddle);
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kRed));
    MoveTo({10, 10});
    MoveTo(kMiddle);
    Release(kMiddle);
    // A tap elsewhere adds no state. The list goes from Normal straight to Focused, which comes
    // from Select, so neither the press nor the release focused the button.
    Tap(Vector2{10, 10});
    At<Button>("Ok")->Select();
    At<CanvasGroup>("Ok")->SetInteractable(false);
    EXPECT_THAT(look->states, ElementsAre(Pressed, Normal, Pressed, Normal, Focused, Off));
}

TEST_F(ControlsTest, AButtonIsClickedOnlyWhileUsableAndHidingItCancelsAPress) {
    const auto object = Show(kButton);
    const auto button = At<Button>("Ok");
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    Tap(object);
    // The press starts on the button but ends outside, so it is no click.
    Drag(kMiddle, {10, 10});
    button->SetInteractable(false);
    Tap(object);
    EXPECT_EQ(clicks, 1);

    button->SetInteractable(true);
    Press(kMiddle);
    // Hiding the button drops the press, so the release that follows neither clicks it nor leaves
    // it looking pressed once it is shown again.
    object->SetActive(false);
    Release(kMiddle);
    object->SetActive(true);
    EXPECT_EQ(button->State(), Normal);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, OnlyOneToggleOfAGroupIsOn) {
    const auto tabs = Show(R"({"name": "Tabs", "components": {"ToggleGroup": {}, "LineLayout": {}}, "children": [
        {"name": "A", "components": {"UiRect": {"size": [50, 50]}, "Image": {}, "Toggle": {"group": "..", "isOn": true}}},
        {"name": "B", "components": {"UiRect": {"size": [50, 50]}, "Image": {}, "Toggle": {"group": "..", "mark": "."}}}]})");
    std::vector<std::string> events;
    for (const std::string name : {"A", "B"}) {
        // name is captured by value, because the loop variable is gone by the time a toggle calls
        // its listener.
        At<Toggle>("Tabs/" + name)->onValueChanged.Add([&, name](bool on) {
            events.push_back(name + (on ? " on" : " off"));
        });
    }
    Tap(tabs->Find("B"));
    // B is already on and the group does not allow none to be on, so this tap changes nothing and
    // raises no event.
    Tap(tabs->Find("B"));
    EXPECT_EQ(At<Graphic>("Tabs/B")->DrawColor().a, 1);
    // Turning A on silently also turns B off silently. B's mark is its own graphic, whose alpha
    // falls to 0, while the event list stays as it was.
    At<Toggle>("Tabs/A")->SetOnSilently(true);
    EXPECT_EQ(At<Graphic>("Tabs/B")->DrawColor().a, 0);
    At<ToggleGroup>("Tabs")->allowNoneOn = true;
    Tap(tabs->Find("A"));
    EXPECT_THAT(events, ElementsAre("A off", "B on", "A off"));
}

TEST_F(ControlsTest, ADropdownOpensInFrontAndClosesAfterAChoiceOrAClickOutside) {
    const auto object = Show(R"({"name": "Size", "components": {"UiRect": {"size": [100, 40]}, "Text": {}, "Dropdown": {
        "caption": ".", "list": "List", "itemTemplate": "List/Item", "options": ["S", "M", "L"], "value": 1}}, "children": [
        {"name": "List", "components": {"UiRect": {"position": [0, -100]}, "LineLayout": {"direction": "Column"}},
         "children": [{"name": "Item", "components": {"UiRect": {"size": [100, 30]}, "Text": {}, "Toggle": {}}}]}]})");
    // Cover comes later in the tree and fills the screen up to y = 160, where the list opens. The
    // taps on the options succeed only if the open list lies in front of it.
    Show(R"({"name": "Cover", "components": {"UiRect": {"anchors": [0, 0, 1, 0.4]}, "Image": {}}})");
    const auto dropdown = At<Dropdown>("Size");
    std::vector<int> values;
    dropdown->onValueChanged.Add([&](int value) { values.push_back(value); });

    // M is already selected, so choosing it closes the list without an event. Only L is reported,
    // as index 2.
    for (const char* choice : {"List/M", "List/L"}) {
        Tap(object);
        ASSERT_TRUE(dropdown->IsOpen());
        Tap(object->Find(choice));
        EXPECT_FALSE(dropdown->IsOpen()) << choice;
    }
    Tap(object);
    // Copying an open dropdown must not copy the items made for the open list. Only the template
    // remains under List.
    const Ref<SceneObject> copy = Templates::Copy(*object, canvas->Owner());
    RunFrame();
    EXPECT_EQ(copy->Find("List")->ChildCount(), 1);
    DestroyNow(copy);
    Tap(Vector2{5, 5});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(dropdown->caption->GetText(), "L");
    EXPECT_EQ(object->Find("List")->ChildCount(), 1);
    // Index 2 no longer exists among the new options. The caption falls back to the one that is
    // left, and no event is raised.
    dropdown->SetOptions({"One"});
    EXPECT_EQ(dropdown->caption->GetText(), "One");
    EXPECT_THAT(values, ElementsAre(2));
}

class SliderTest : public UiTest {
protected:
    SliderTest() {
        // Rounding hides the small errors of converting positions to values.
        slider->onValueChanged.Add([this](float value) { values.push_back(std::round(value)); });
    }

    Ref<Slider> slider = Show(R"({"name": "S", "components": {"UiRect": {"size": [200, 20]}, "Image": {},
        "Slider": {"fill": "Fill", "handle": "Knob", "maxValue": 100, "value": 25}}, "children": [
        {"name": "Fill", "components": {"UiRect": {"anchors": "Stretch"}}},
        {"name": "Knob", "components": {"UiRect": {"size": [40, 40]}, "Image": {}}}]})")
                             ->GetComponent<Slider>();
    std::vector<float> values;
};

TEST_F(SliderTest, APressOnTheTrackMovesTheHandleAndAPressOnTheHandleDoesNot) {
    EXPECT_THAT(At<UiRect>("S/Fill")->WorldExtent(), Covers(Rect{100, 190, 50, 20}));
    // The knob is centred on x = 150 for the value 25, and a press 10 units beside its centre does
    // not move it. The drag of 4 units out of 200 adds 2, giving 27.
    Drag({160, 200}, {164, 200}, 1);
    // This press misses the knob, so the value jumps to 75 first. The drag then leaves the track
    // and stops at 100.
    Drag({250, 200}, {390, 20}, 1);
    EXPECT_THAT(values, ElementsAre(27, 75, 100));
    EXPECT_THAT(At<UiRect>("S/Knob")->WorldExtent(), Covers(Rect{280, 180, 40, 40}));
}

TEST_F(SliderTest, ClampsValuesAndReportsOnlyChanges) {
    slider->wholeNumbers = true;
    slider->direction = TrackDirection::RightToLeft;
    // Rounds to 25, the current value, so nothing is reported. NaN is ignored as well.
    slider->SetValue(25.2f);
    slider->SetValue(std::nanf(""));
    slider->SetValueSilently(90);
    // The silent 90 does not fit the new range and becomes 40, which is reported.
    slider->SetRange(0, 40);
    slider->SetValue(10);
    slider->SetInteractable(false);
    Tap(Vector2{110, 200});
    EXPECT_THAT(values, ElementsAre(40, 10));
    // 10 of 40 is a quarter, so the fill is 50 wide and starts at the right end.
    EXPECT_THAT(At<UiRect>("S/Fill")->WorldExtent(), Covers(Rect{250, 190, 50, 20}));
}

}  // namespace
