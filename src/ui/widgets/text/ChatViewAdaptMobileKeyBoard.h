#pragma once

#include "engine/ui/UiComponent.h"

class InputField;

namespace Qelt::UI {

/// Moves a chat panel above the touch keyboard while an input field has the focus. The panel must fill its parent.
class ChatViewAdaptMobileKeyBoard : public UiComponent {
public:
    static void Describe(Fields& fields);
    static Ref<ChatViewAdaptMobileKeyBoard> Create(SceneObject& panel, Ref<InputField> inputField);

    /// In pixels. Returns 0 if the device does not report the height.
    static int AndroidGetKeyboardHeight();

    /// The screen's height in world units.
    float RESOULUTION_HEIGHT = 1280;

protected:
    void FirstFrame() override;
    void EachFrame() override;

private:
    void FillParent(const std::string& text);

    Ref<InputField> inputField_;
};

}  // namespace Qelt::UI
