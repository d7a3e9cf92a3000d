#include "developer/overlay/widgets/UISliderValue.h"

#include <cmath>

#include "base/Format.h"
#include "base/Strings.h"
#include "developer/overlay/widgets/UIEventSyncExtensions.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UISliderValue);

void UISliderValue::Describe(Fields& fields) {
    fields.Operation("Slider_Edited", &UISliderValue::Slider_Edited);
    fields.Operation("Slider_DragStart", &UISliderValue::Slider_DragStart);
    fields.Operation("Slider_DragEnd", &UISliderValue::Slider_DragEnd);
    fields.Operation("InputField_Edited", &UISliderValue::InputField_Edited);
    fields.Operation("EditStart", &UISliderValue::EditStart);
    fields.Operation("EditEnd", &UISliderValue::EditEnd);
}

void UISliderValue::Init() {
    slider = Owner().GetComponentBelow<Slider>(Among::All);
    inputField = Owner().GetComponentBelow<InputField>(Among::All);
}

void UISliderValue::Init(Callback<> editStart, Callback<float> editing, Callback<> editEnd) {
    onEditStart = std::move(editStart);
    onEditing = std::move(editing);
    onEditEnd = std::move(editEnd);
}

Slider& UISliderValue::TheSlider() {
    if (!slider) Init();
    return *slider;
}

float UISliderValue::Get() { return TheSlider().Value(); }

void UISliderValue::Set(float value) {
    UIEventSyncExtensions::Set(TheSlider(), value);
    ShowInField(value);
}

void UISliderValue::ShowInField(float value) { UIEventSyncExtensions::Set(*inputField, ToText(value)); }

void UISliderValue::Interactable(bool interactable) {
    TheSlider().SetInteractable(interactable);
    inputField->SetInteractable(interactable);
}

void UISliderValue::Slider_Edited() {
    ShowInField(Get());
    Editting();
}

void UISliderValue::Slider_DragStart() {
    ShowInField(Get());
    EditStart();
}

void UISliderValue::Slider_DragEnd() {
    ShowInField(Get());
    EditEnd();
}

void UISliderValue::InputField_Edited() {
    EditStart();
    Slider& target = TheSlider();
    const std::optional<float> typed = Strings::ParseNumber<float>(Strings::Trim(inputField->GetText()));
    if (!typed || std::isnan(*typed)) return;
    // The slider may clamp or round the number, so show the slider's value in the field.
    UIEventSyncExtensions::Set(target, *typed);
    ShowInField(Get());
    Editting();
}

}  // namespace Qelt::TechArtTool
