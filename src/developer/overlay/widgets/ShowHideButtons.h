#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Qelt::TechArtTool {

/// The appearance of a button that can be selected: the background changes its colour, and the label is bold or dimmed.
class UIBtnShowHideBase : public Component {
public:
    static void Describe(Fields& fields);

    /// Has no effect.
    Ref<Graphic> uiGraphic;
    Color normalColor = Color::White();
    Color highlightedColor = Color::White();

    void RefreshState(bool state);

protected:
    /// Intentionally empty: `RefreshState` initialises the button.
    void FirstFrame() override {}

private:
    void FindParts();

    Ref<Button> button;
    Ref<Image> imgBackground;
    Ref<Text> txtLabel;
    /// The label's original colour. Set by `FindParts`.
    std::optional<Color> labelColor;
};

/// The appearance of a button that shows "On", or "Off" on a darker background.
class UIBtnShowHide final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<Image> imgBG;
    Ref<Text> txtLabel;
    Color colorDefault = Color::White();

    void State(bool state);
};

/// A button that shows a hidden panel again.
class UIBtnShowUI final : public Component {
public:
    static void Describe(Fields& fields);

    /// Shows the button. A click calls `callback` with true.
    void Show(Callback<bool> callback);
    /// Called when the button is clicked. Calls the callback, then hides the button.
    void Do();

private:
    Callback<bool> onClicked;
};

}  // namespace Qelt::TechArtTool
