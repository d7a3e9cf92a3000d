#include "app/login/UILoginDeveloper.h"

#include "app/boot/Main.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "engine/storage/Settings.h"
#include "ui/panels/WndMgr.h"
#include "ui/widgets/text/QeltinputField.h"

namespace UI {

void UILoginDeveloper::OnLoad() {
    m_Input = GetComponent<Qelt::UI::QeltinputField>("Animation/board_full/InputText/Num");
    m_Input->SetText(Settings::GetString(developLoginKey));
    m_Login = AddClick("Animation/board_full/BtnGreenM1", Bind(this, &UILoginDeveloper::OnClickBtn1));
    m_Exit = AddClick("Animation/board_full/BtnRedM1", Main::ReStart);
    m_Close = AddClick("Animation/TitlPanel/UIBoxH/BtnClose", Main::ReStart);
}

void UILoginDeveloper::OnShown() {
    UIBase::OnShown();
    const auto data = DataAs<UIMsgBoxInitData>();
    m_Btn1data = data && data->Btn1data ? *data->Btn1data : MsgBoxBtnParam();
    if (!data) Qelt::D::Error("UILoginDeveloper was opened without a UIMsgBoxInitData");
}

void UILoginDeveloper::OnClickBtn1() {
    const std::string identity = m_Input->GetText();
    MainConfig::I->developerId = identity;
    m_Btn1data.func(identity);
    WndMgr::Hide<UILoginDeveloper>();
    Settings::SetString(developLoginKey, identity);
}

}  // namespace UI
