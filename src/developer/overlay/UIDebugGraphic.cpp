/*
 * Prepares the overlay's start state: hides the object of `uiBtnShowUI` on creation, and in the
 * first frame chooses the tabs whose page is the Graphic page.
 */
#include "developer/overlay/UIDebugGraphic.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIDebugGraphic);

void UIDebugGraphic::Describe(Fields& fields) {
    UISideMenuBase::Describe(fields);
    fields.Field("goRoot", &UIDebugGraphic::goRoot);
    fields.Field("uiBtnShowUI", &UIDebugGraphic::uiBtnShowUI);
    fields.Operation("SwitchState", &UIDebugGraphic::SwitchState);
    fields.Operation("State", &UIDebugGraphic::State);
}

void UIDebugGraphic::WhenCreated() {
    if (!uiBtnShowUI) uiBtnShowUI = Owner().GetComponentBelow<UIBtnShowUI>(Among::All);
    if (uiBtnShowUI) uiBtnShowUI->Owner().SetActive(false);
}

void UIDebugGraphic::FirstFrame() {
    UISideMenuBase::FirstFrame();
    // Visits inactive tabs too. For a tab without a page the argument is false, and `SetChosen`
    // ignores the call.
    for (const auto& tab : Owner().GetComponentsBelow<UISideMenuTab>(Among::All))
        tab->SetChosen(tab->uicontent && tab->uicontent->menuType == SIDEMENU_TYPE::Graphic);
}

}  // namespace Qelt::TechArtTool
