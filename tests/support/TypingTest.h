#pragma once

#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/UiTest.h"

/// An input field and someone who types. The field's label covers (100, 100) to (300, 180), and a
/// Chinese character in it is 20 wide.
class TypingTest : public UiTest {
protected:
    TypingTest() : UiTest(720, 1280) {}

    /// `components` are the members of the field's object beside its rect and image; they must name `Label` and `Hint`.
    void BuildField(std::string_view components);

    /// Takes one frame.
    void Type(std::string text);
    /// Takes one frame.
    void Strike(Key key, Key modifier = Key::None);

    /// Fills the screen and holds the field.
    Ref<SceneObject> panel;
    Ref<InputField> field;
    Ref<Text> label;
};
