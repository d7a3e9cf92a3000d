/*
 * Measures the text of an input field and gives the field the resulting size. Each change of the
 * text leads to `FollowText`, which applies the preferred width if the field may grow sideways,
 * then the preferred height, and finally corrects the position inside a scroll view. The sizes
 * come from `Measure`, which also serves the layout system. `WhenCreated` must run first, because
 * it finds the label and records the original size and position.
 */
#include "ui/widgets/text/QeltInputFieldScaler.h"

#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Layout.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltInputFieldScaler);

void QeltInputFieldScaler::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("fontSize", &QeltInputFieldScaler::fontSize);
    fields.Field("fixedWidth", &QeltInputFieldScaler::fixedWidth);
    fields.Field("keepInitWidthSize", &QeltInputFieldScaler::keepInitWidthSize);
    fields.Field("priority", &QeltInputFieldScaler::priority);
}

TextSettings QeltInputFieldScaler::GetTextGenerationSettings(Vector2 extents) {
    TextSettings settings = textComponent_->GenerationSettings(extents);
    settings.generateOutOfBounds = true;
    return settings;
}

SizeRequest QeltInputFieldScaler::Measure(int axis) {
    if (!textComponent_) return {};
    if (axis == 0) return {.preferred = PreferredWidth()};
    // The height depends on the label's current width, so a new width has to be applied before the
    // height is measured.
    return {.min = ViewHeight(), .preferred = TextHeight(textComponent_->GetRect().Size().x) + OffsetHeight()};
}

void QeltInputFieldScaler::WhenCreated() {
    inputField_ = Owner().GetComponent<InputField>();
    textComponent_ = inputField_->label;
    initLocalPosition_ = Owner().LocalPosition();
    if (const auto view = Owner().GetComponentAbove<ScrollArea>()) scrollRect_ = view->GetRect();
    // Recorded before the first resize, because `PreferredWidth` uses it as the fixed or the
    // smallest width.
    originalSize_ = GetRect().SizeDifference();

    textComponent_->SetFontSize(fontSize);
    if (const auto hint = inputField_->placeholder.As<Text>()) hint->SetFontSize(fontSize);
    inputField_->SetLineType(fixedWidth ? InputLineType::Paragraphs : InputLineType::SingleLine);
    ApplyPreferredSize(1);
}

void QeltInputFieldScaler::WhenEnabled() {
    if (inputField_) inputField_->onValueChanged.Add(Bind(this, &QeltInputFieldScaler::FollowText));
}

void QeltInputFieldScaler::WhenDisabled() {
    if (inputField_) inputField_->onValueChanged.Remove(Bind(this, &QeltInputFieldScaler::FollowText));
}

void QeltInputFieldScaler::FollowText(const std::string&) {
    if (!fixedWidth) ApplyPreferredSize(0);
    ApplyPreferredSize(1);
    if (!scrollRect_) return;

    // A taller field grows around its pivot, which pushes the lower edge down by the extra height
    // times the pivot. Raising the field by the same amount cancels this: with a height of 300, a
    // view of 200 and a pivot of 0.5, it rises by 50.
    const float rise = (GetRect().Size().y - ViewHeight()) * GetRect().Pivot().y;
    Owner().SetLocalPosition({Owner().LocalPosition().x, initLocalPosition_.y + rise, 0});
}

void QeltInputFieldScaler::ApplyPreferredSize(int axis) {
    GetRect().SetSize(axis, Layout::Measure(Owner(), axis).preferred);
}

float QeltInputFieldScaler::PreferredWidth() {
    if (fixedWidth) return originalSize_.x;
    const float pixels = generatorForLayout_.PreferredWidth(inputField_->GetText(), GetTextGenerationSettings({}));
    // The generator measures in pixels, the rectangle in units. 300 pixels at 2 pixels per unit
    // and margins of 20 give 170; with `keepInitWidthSize` and an original width of 200, the
    // result is 200.
    const float width = pixels / textComponent_->PixelsPerUnit() + OffsetTextComponentLeftRingt();
    return keepInitWidthSize ? std::max(originalSize_.x, width) : width;
}

float QeltInputFieldScaler::TextHeight(float width) {
    const float pixels =
        generatorForLayout_.PreferredHeight(inputField_->GetText(), GetTextGenerationSettings({width, 0}));
    return pixels / textComponent_->PixelsPerUnit();
}

float QeltInputFieldScaler::ViewHeight() { return scrollRect_ ? scrollRect_->Size().y : 0; }

float QeltInputFieldScaler::OffsetHeight() {
    // 0 means not measured yet. The value from the first call is kept when the text changes.
    if (offsetHeight_ == 0) offsetHeight_ = TextHeight(0);
    return offsetHeight_;
}

float QeltInputFieldScaler::OffsetTextComponentLeftRingt() {
    if (offsetLeftRight_ == 0) {
        const Rect field = GetRect().LocalRect();
        const Rect text = textComponent_->GetRect().LocalRect();
        // Adds the left and right margins: a field from -100 to 100 with a label from -90 to 90
        // gives 20.
        offsetLeftRight_ = std::abs(field.x - text.x) + std::abs(field.XMax() - text.XMax());
    }
    return offsetLeftRight_;
}

}  // namespace Qelt::UI
