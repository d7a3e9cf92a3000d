#pragma once

#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/UiTest.h"

/// An input field and functions that type. The field's label covers (100, 100) to (300, 180). A Chinese character is 20
/// wide.
class TypingTest : public UiTest {
protected:
    TypingTest() : UiTest(720, 1280) {}

    /// `components` are the components of the field's object besides its rect and image. They must name `Label` and
    /// `Hint`.
    void BuildField(std::string_view components);

    /// Runs one frame.
    void Type(std::string text);
    /// Runs one frame.
    void Strike(Key key, Key modifier = Key::None);

    /// Covers the screen and contains the field.
    Ref<SceneObject> panel;
    Ref<InputField> field;
    Ref<Text> label;
};
