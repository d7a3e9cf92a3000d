#pragma once

#include "ui/notices/UIMsgBox.h"

namespace Qelt::UI {
class QeltinputField;
}

namespace UI {

/// Lets a developer type the account name for the login. The default is the previous name. Must be opened with a
/// `UIMsgBoxInitData`. When the developer confirms, calls `Btn1data->func` with the typed name, a `std::string`.
class UILoginDeveloper final : public UIBase {
public:
    /// A key for `Settings`, not for `GamePlayerPrefs`, which adds a prefix to its keys.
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
