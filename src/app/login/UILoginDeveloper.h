#pragma once

#include "ui/notices/UIMsgBox.h"

namespace Qelt::UI {
class QeltinputField;
}

namespace UI {

/// Asks a developer for the identity to log in with, and offers the last one again. It is opened with a
/// `UIMsgBoxInitData`, whose first button's function gets the identity as a `std::string`.
class UILoginDeveloper final : public UIBase {
public:
    /// In the engine's settings, without the game's prefix.
    static constexpr std::string_view developLoginKey = "developLoginKey";

    UILoginDeveloper() : UIBase(EPopPanelType::Mask) {}

    bool LeavesWhenHidden() const override { return true; }

private:
    std::string assetPath() const override { return "Login/UiLoginDeveloper"; }
    void OnLoad() override;
    void OnShown() override;

    void OnClickBtn1();

    Ref<Qelt::UI::QeltinputField> m_Input;
    Ref<SceneObject> m_Login;
    Ref<SceneObject> m_Exit;
    Ref<SceneObject> m_Close;
    MsgBoxBtnParam m_Btn1data;
};

}  // namespace UI
