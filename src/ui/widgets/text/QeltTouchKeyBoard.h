#pragma once

#include "engine/scene/SceneObject.h"

class InputField;
class UiRect;

namespace Qelt::UI {

/// Moves a panel to make room for the touch keyboard while the input field on this object has the focus.
class QeltTouchKeyBoard : public Component {
public:
    static void Describe(Fields& fields);

    /// Returns the fraction of the screen's height that the keyboard covers, or 0 if the device does not report it.
    static float GetKeyboardHeightRatio();

    Ref<SceneObject> m_MovePanel;
    /// If true, moves only the lower edge of the panel.
    bool m_ChangRectSize = false;

protected:
    void FirstFrame() override;
    void LateInFrame() override;
    void WhenDisabled() override;

private:
    void MakeRoom(float ratio);
    Task DelayedExecute();
    /// Does nothing if another field has moved the panel later.
    void PutBack();

    Ref<InputField> inputField_;
    Ref<UiRect> panel_;
    Vector2 originalOffsetMin_;
    float originalHeight_ = 0;
    Vector3 originalPosition_;
    /// The ratio for which the panel was last moved.
    float keyboardHeightRatio_ = 0;
};

}  // namespace Qelt::UI
