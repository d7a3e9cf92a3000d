/*
 * Builds an input field from a template and types into it by posting input events. Each call posts
 * all its events before it runs a single frame.
 */
#include "tests/support/TypingTest.h"

#include "engine/platform/Input.h"

void TypingTest::BuildField(std::string_view components) {
    // The text opens the field's "components" and the end closes them, so `components` must be
    // bare members without outer braces. The label's size of -20 shrinks the stretched rect from
    // 220 by 100 to 200 by 80.
    panel = Show(R"({"name": "Panel", "components": {"UiRect": {"anchors": "Stretch"}}, "children": [
        {"name": "Field", "children": [
            {"name": "Hint", "components": {"UiRect": {"anchors": "Stretch"}, "Text": {"text": "Name"}}},
            {"name": "Label", "components": {"UiRect": {"anchors": "Stretch", "size": [-20, -20]}, "Text": {"fontSize": 20}}}],
         "components": {"UiRect": {"anchors": "BottomLeft", "position": [200, 140], "size": [220, 100]}, "Image": {},)" +
                 std::string(components) + "}}]}");
    field = panel->GetComponentBelow<InputField>(Among::All);
    label = field->label;
}

void TypingTest::Type(std::string text) {
    Input::Post(TextInput{std::move(text)});
    RunFrame();
}

void TypingTest::Strike(Key key, Key modifier) {
    // The modifier goes down before the key and up after it, so it is held for the whole stroke.
    if (modifier != Key::None) Input::Post(KeyInput{modifier});
    Input::Post(KeyInput{key});
    for (const Key held : {key, modifier}) Input::Post(KeyInput{.key = held, .pressed = false});
    RunFrame();
}
