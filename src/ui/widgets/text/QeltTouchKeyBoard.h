#pragma once

#include "engine/scene/SceneObject.h"

class InputField;
class UiRect;

namespace Qelt::UI {

/// Gets a panel out of the touch keyboard's way while the input field of this object has the focus.
class QeltTouchKeyBoard : public Component {
public:
    static void Describe(Fields& fields);

    /// The share of the screen's height that the keyboard covers; 0 when that cannot be measured.
    static float GetKeyboardHeightRatio();

    Ref<SceneObject> m_MovePanel;
    /// Raises the panel's lower edge instead of moving the whole panel.
    bool m_ChangRectSize = false;

protected:
    void FirstFrame() override;
    void LateInFrame() override;

private:
    void MakeRoom(float ratio);
    Task DelayedExecute();

    Ref<InputField> inputField_;
    Ref<UiRect> panel_;
    Vector2 originalOffsetMin_;
    float originalHeight_ = 0;
    Vector3 originalPosition_;
    /// The ratio that the panel has made room for.
    float keyboardHeightRatio_ = 0;
};

}  // namespace Qelt::UI
