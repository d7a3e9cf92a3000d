#include "developer/overlay/widgets/ShowHideButtons.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIBtnShowHideBase);
REGISTER_TYPE(UIBtnShowHide);
REGISTER_TYPE(UIBtnShowUI);

namespace {

constexpr float kDimmed = 0.8f;

Color Dimmed(Color color) { return {color.r * kDimmed, color.g * kDimmed, color.b * kDimmed, color.a * kDimmed}; }

}  // namespace

void UIBtnShowHideBase::Describe(Fields& fields) {
    fields.Field("uiGraphic", &UIBtnShowHideBase::uiGraphic);
    fields.Field("normalColor", &UIBtnShowHideBase::normalColor);
    fields.Field("highlightedColor", &UIBtnShowHideBase::highlightedColor);
}

void UIBtnShowHideBase::RefreshState(bool state) {
    if (!labelColor) FindParts();
    if (imgBackground) imgBackground->SetColor(state ? highlightedColor : normalColor);
    if (!txtLabel) return;
    txtLabel->SetColor(state ? *labelColor : Dimmed(*labelColor));
    txtLabel->SetFontStyle(state ? FontStyle::Bold : FontStyle::Normal);
}

void UIBtnShowHideBase::FindParts() {
    button = Owner().GetComponentBelow<Button>(Among::Active);
    // Removes the button's focus tint, which would change the colour of the background.
    if (button) button->focusedTint = Color::White();
    imgBackground = Owner().GetComponent<Image>();
    txtLabel = Owner().GetComponentBelow<Text>(Among::Active);
    labelColor = txtLabel ? txtLabel->GetColor() : Color::White();
    if (!uiGraphic) uiGraphic = Owner().GetComponentBelow<Image>(Among::Active);
}

void UIBtnShowHide::Describe(Fields& fields) {
    fields.Field("imgBG", &UIBtnShowHide::imgBG);
    fields.Field("txtLabel", &UIBtnShowHide::txtLabel);
    fields.Field("colorDefault", &UIBtnShowHide::colorDefault);
    fields.Operation("State", &UIBtnShowHide::State);
}

void UIBtnShowHide::State(bool state) {
    imgBG->SetColor(state ? colorDefault : Dimmed(colorDefault).WithAlpha(1));
    txtLabel->SetText(state ? "On" : "Off");
}

void UIBtnShowUI::Describe(Fields& fields) { fields.Operation("Do", &UIBtnShowUI::Do); }

void UIBtnShowUI::Show(Callback<bool> callback) {
    onClicked = std::move(callback);
    Owner().SetActive(true);
}

void UIBtnShowUI::Do() {
    onClicked(true);
    Owner().SetActive(false);
}

}  // namespace Qelt::TechArtTool
