#pragma once

#include <span>

#include "developer/overlay/menu/UISideMenuTab.h"

namespace Qelt::TechArtTool {

/// A menu of tabs. Each tab shows one page. The first active tab below the menu's object is a template for `Load`, and
/// is hidden in the first frame.
class UISideMenuBase : public Component {
public:
    struct UI_SideMenuContent {
        Ref<UISideMenuTab> uiTab;
        /// Empty if the menu has no page of the tab's type.
        Ref<UISideMenuSub> uiSub;

        bool HasPage(SIDEMENU_TYPE type) const { return uiSub && uiSub->menuType == type; }
        void State(bool chosen) const;
    };

    static void Describe(Fields& fields);
    static std::string TabLabel(SIDEMENU_TYPE type);

    /// Shows the page of this type, in the first menu of the main screen that has one. Does nothing if there is none.
    static void ForceAndShowMenu(SIDEMENU_TYPE type);
    /// Hides the first menu of the main screen that has a page of this type. Does nothing if there is none.
    static void ForceHideMenu(SIDEMENU_TYPE type);

    /// The parent of the pages. Not used.
    Ref<UiRect> rtParentContents;
    Ref<UISideMenuTab> uiTabTemplate;
    std::vector<UI_SideMenuContent> uiContents;

    void Init(Callback<bool> callback) { onShowHide = std::move(callback); }
    void OnShowHide(bool shown) { onShowHide(shown); }

    /// Adds a tab for each type, with the menu's page of that type. Call this after the first frame.
    void Load(std::span<const SIDEMENU_TYPE> types);
    Ref<UISideMenuTab> MakeTab(std::string name, SIDEMENU_TYPE type);
    /// Shows the page of this type in `uiContents` and hides the other pages.
    void SetMenu(SIDEMENU_TYPE type);

protected:
    void FirstFrame() override;

private:
    static Ref<UISideMenuBase> FindMenuWith(SIDEMENU_TYPE type);
    Ref<UISideMenuSub> PageOf(SIDEMENU_TYPE type) const;

    Callback<bool> onShowHide;
};

class UISideMenuLeft final : public UISideMenuBase {};
class UISideMenuRight final : public UISideMenuBase {};

}  // namespace Qelt::TechArtTool
