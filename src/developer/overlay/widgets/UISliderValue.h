#pragma once

#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"

namespace Qelt::TechArtTool {

/// One number, to drag or to type: it keeps the slider and the input field below it in step.
class UISliderValue final : public Component {
public:
    static void Describe(Fields& fields);

    /// Finds the slider and the input field.
    void Init();
    /// Each callback may be empty.
    void Init(Callback<> editStart, Callback<float> editing, Callback<> editEnd);

    float Get();
    /// Sets the value without a callback.
    void Set(float value);
    void Interactable(bool interactable);

    // For the widgets' events:
    void Slider_Edited();
    void Slider_DragStart();
    void Slider_DragEnd();
    /// A number is held to the slider's range; any other text changes nothing.
    void InputField_Edited();
    void EditStart() { onEditStart(); }
    void Editting() { onEditing(Get()); }
    void EditEnd() { onEditEnd(); }

private:
    void FirstFrame() override { Init(); }
    /// Finds the widgets first if need be: the page may not have had a frame yet.
    Slider& TheSlider();
    void ShowInField(float value);

    Ref<Slider> slider;
    Ref<InputField> inputField;
    Callback<> onEditStart;
    Callback<float> onEditing;
    Callback<> onEditEnd;
};

}  // namespace Qelt::TechArtTool
