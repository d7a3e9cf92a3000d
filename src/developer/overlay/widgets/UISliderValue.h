#pragma once

#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"

namespace Qelt::TechArtTool {

/// A number that can be changed by a slider or an input field. Keeps both in sync.
class UISliderValue final : public Component {
public:
    static void Describe(Fields& fields);

    /// Finds the slider and the input field.
    void Init();
    /// All callbacks may be empty.
    void Init(Callback<> editStart, Callback<float> editing, Callback<> editEnd);

    float Get();
    /// Sets the value without calling the callbacks.
    void Set(float value);
    void Interactable(bool interactable);

    // Event handlers for the slider and the input field:

    void Slider_Edited();
    void Slider_DragStart();
    void Slider_DragEnd();
    /// Clamps the number to the slider's range. A text that is not a number does not change the value.
    void InputField_Edited();
    void EditStart() { onEditStart(); }
    void Editting() { onEditing(Get()); }
    void EditEnd() { onEditEnd(); }

private:
    void FirstFrame() override { Init(); }
    /// Finds the slider if `FirstFrame` has not been called yet, because other components may already use the value.
    Slider& TheSlider();
    void ShowInField(float value);

    Ref<Slider> slider;
    Ref<InputField> inputField;
    Callback<> onEditStart;
    Callback<float> onEditing;
    Callback<> onEditEnd;
};

}  // namespace Qelt::TechArtTool
