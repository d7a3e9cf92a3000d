#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Qelt::TechArtTool {

/// The look of a button that is chosen or not: its background changes colour, and its label is bold or dimmed.
class UIBtnShowHideBase : public Component {
public:
    static void Describe(Fields& fields);

    /// The first image below, unless the template names another graphic.
    Ref<Graphic> uiGraphic;
    Color normalColor = Color::White();
    Color highlightedColor = Color::White();

    void RefreshState(bool state);

protected:
    /// There is nothing to prepare: the first `RefreshState` finds the parts.
    void FirstFrame() override {}

private:
    void FindParts();

    Ref<Button> button;
    Ref<Image> imgBackground;
    Ref<Text> txtLabel;
    /// The label's colour as the template has it. Nothing until the parts are found.
    std::optional<Color> labelColor;
};

/// The look of a button that reads "On", or is darker and reads "Off".
class UIBtnShowHide final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<Image> imgBG;
    Ref<Text> txtLabel;
    Color colorDefault = Color::White();

    void State(bool state);
};

/// A button that is there while something else is hidden, and brings that back.
class UIBtnShowUI final : public Component {
public:
    static void Describe(Fields& fields);

    /// The click calls back with true.
    void Show(Callback<bool> callback);
    /// Answers the click, after which the button hides again.
    void Do();

private:
    Callback<bool> onClicked;
};

}  // namespace Qelt::TechArtTool
