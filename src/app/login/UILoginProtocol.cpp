#include "app/login/UILoginProtocol.h"

#include "engine/ui/controls/Toggle.h"
#include "ui/panels/WndMgr.h"

namespace UI {

void UILoginProtocol::ShowMenu(bool isView) {
    m_IsView = isView;
    WndMgr::Show<UILoginProtocol>();
}

void UILoginProtocol::OnLoad() {
    agree_ = GetComponent<Toggle>("Agree");
    agree_->onValueChanged.Add(Bind(this, &UILoginProtocol::ShowAgreed));
    confirm_ = AddClick("Animation/BtnGreen", Bind(this, &UILoginProtocol::OnClickConfirm))->GetComponent<Selectable>();
}

void UILoginProtocol::OnShown() {
    UIBase::OnShown();
    data_ = DataAs<UILoginProtocolData>();
    agree_->Owner().SetActive(!m_IsView);
    ShowAgreed(agree_->IsOn());
}

// In view mode there is no tick box, so the button is always enabled.
void UILoginProtocol::ShowAgreed(bool agreed) { confirm_->SetInteractable(agreed || m_IsView); }

void UILoginProtocol::OnClickConfirm() {
    if (m_IsView) WndMgr::Hide<UILoginProtocol>();
    if (!agree_->IsOn()) return;
    if (data_) data_->callback(true);
    WndMgr::Hide<UILoginProtocol>();
}

}  // namespace UI
