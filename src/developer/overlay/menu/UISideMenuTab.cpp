/*
 * Makes the tabs of the graphics overlay work as a group. `Do` starts from the clicked tab, finds
 * the overlay above it and calls `SetChosen` on the overlay's active tabs, which shows the clicked
 * tab's page and hides those of the others.
 */
#include "developer/overlay/menu/UISideMenuTab.h"

#include "developer/overlay/UIDebugGraphic.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UISideMenuSub);
REGISTER_TYPE(UISideMenuTab);

void UISideMenuSub::Describe(Fields& fields) { fields.Field("menuType", &UISideMenuSub::menuType); }

void UISideMenuTab::Describe(Fields& fields) {
    UIBtnShowHideBase::Describe(fields);
    fields.Field("uicontent", &UISideMenuTab::uicontent);
    fields.Field("uiLabel", &UISideMenuTab::uiLabel);
    fields.Field("uiIcon", &UISideMenuTab::uiIcon);
    fields.Field("uiBG", &UISideMenuTab::uiBG);
    fields.Field("menuType", &UISideMenuTab::menuType);
    fields.Operation("Do", &UISideMenuTab::Do);
}

void UISideMenuTab::Init(std::string name, SIDEMENU_TYPE type) {
    menuType = type;
    uiLabel->SetText(std::move(name));
}

void UISideMenuTab::Do() {
    const Ref<UIDebugGraphic> overlay = Owner().GetComponentAbove<UIDebugGraphic>();
    // Without the second check, a click on a tab with no page would hide the other pages and show
    // nothing instead.
    if (!overlay || !uicontent) return;
    for (const auto& tab : overlay->Owner().GetComponentsBelow<UISideMenuTab>(Among::Active))
        tab->SetChosen(tab.Get() == this);
}

void UISideMenuTab::SetChosen(bool chosen) {
    if (!uicontent) return;
    RefreshState(chosen);
    uicontent->Owner().SetActive(chosen);
}

}  // namespace Qelt::TechArtTool
