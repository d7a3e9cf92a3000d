/*
 * Makes the tabs of a side menu and switches between their pages. `FirstFrame` finds and hides the
 * template tab, `Load` copies it for each type and stores the copy with its page in `uiContents`,
 * and `SetMenu` goes through these entries to show the matching page. The static functions look
 * for the page in the `uiContents` of the main screen's menus, so they do not find a menu whose
 * list is still empty.
 */
#include "developer/overlay/menu/UISideMenuBase.h"

#include "engine/scene/Templates.h"
#include "game/screens/bars/UIMain.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UISideMenuBase);
REGISTER_TYPE(UISideMenuLeft);
REGISTER_TYPE(UISideMenuRight);

// Unlike `UISideMenuTab::SetChosen`, this also refreshes a tab that has no page.
void UISideMenuBase::UI_SideMenuContent::State(bool chosen) const {
    uiTab->RefreshState(chosen);
    if (uiSub) uiSub->Owner().SetActive(chosen);
}

void UISideMenuBase::Describe(Fields& fields) {
    fields.Field("rtParentContents", &UISideMenuBase::rtParentContents);
    fields.Operation("OnShowHide", &UISideMenuBase::OnShowHide);
}

std::string UISideMenuBase::TabLabel(SIDEMENU_TYPE type) {
    switch (type) {
        case SIDEMENU_TYPE::Graphic: return "Graphic";
        case SIDEMENU_TYPE::Capture: return "Capture";
        // `Info` has no case above, so it gets this label.
        default: return "?????";
    }
}

void UISideMenuBase::FirstFrame() {
    uiTabTemplate = Owner().GetComponentBelow<UISideMenuTab>(Among::Active);
    if (uiTabTemplate) uiTabTemplate->Owner().SetActive(false);
}

void UISideMenuBase::Load(std::span<const SIDEMENU_TYPE> types) {
    for (const SIDEMENU_TYPE type : types) {
        const Ref<UISideMenuTab> tab = MakeTab(TabLabel(type), type);
        tab->uicontent = PageOf(type);
        uiContents.push_back({tab, tab->uicontent});
    }
}

Ref<UISideMenuTab> UISideMenuBase::MakeTab(std::string name, SIDEMENU_TYPE type) {
    const Ref<SceneObject> copy = Templates::Copy(uiTabTemplate->Owner(), uiTabTemplate->Owner().Parent());
    copy->SetLocalScale(Vector3::One());
    // The template has been inactive since `FirstFrame`, but the new tab must be visible.
    copy->SetActive(true);
    copy->SetName("tab-" + EnumName(type));
    const Ref<UISideMenuTab> tab = copy->GetComponent<UISideMenuTab>();
    tab->Init(std::move(name), type);
    return tab;
}

Ref<UISideMenuSub> UISideMenuBase::PageOf(SIDEMENU_TYPE type) const {
    // Pages that are not chosen are inactive, so the search has to include inactive objects.
    for (const auto& page : Owner().GetComponentsBelow<UISideMenuSub>(Among::All)) {
        if (page->menuType == type) return page;
    }
    return nullptr;
}

void UISideMenuBase::SetMenu(SIDEMENU_TYPE type) {
    // If no entry has a page of this type, all tabs are deselected and all their pages are hidden.
    for (const UI_SideMenuContent& content : uiContents) content.State(content.HasPage(type));
}

Ref<UISideMenuBase> UISideMenuBase::FindMenuWith(SIDEMENU_TYPE type) {
    const Ref<::UI::UIMain> mainScreen = ::UI::UIMain::I();
    // Until the main screen exists and is loaded, `ForceAndShowMenu` and `ForceHideMenu` have no
    // effect.
    if (!mainScreen || !mainScreen->IsLoaded()) return nullptr;
    for (const auto& menu : mainScreen->gameObject()->GetComponentsBelow<UISideMenuBase>(Among::All)) {
        if (std::ranges::any_of(menu->uiContents, [&](const auto& content) { return content.HasPage(type); }))
            return menu;
    }
    return nullptr;
}

void UISideMenuBase::ForceAndShowMenu(SIDEMENU_TYPE type) {
    const Ref<UISideMenuBase> menu = FindMenuWith(type);
    if (!menu) return;
    menu->Owner().SetActive(true);
    menu->SetMenu(type);
}

void UISideMenuBase::ForceHideMenu(SIDEMENU_TYPE type) {
    if (const Ref<UISideMenuBase> menu = FindMenuWith(type)) menu->Owner().SetActive(false);
}

}  // namespace Qelt::TechArtTool
