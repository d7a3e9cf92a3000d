#pragma once

#include "developer/overlay/widgets/ShowHideButtons.h"

namespace Qelt::TechArtTool {

DESCRIBED_ENUM(SIDEMENU_TYPE, Graphic, Capture, Info);

/// A page of a side menu.
class UISideMenuSub final : public Component {
public:
    static void Describe(Fields& fields);

    SIDEMENU_TYPE menuType = SIDEMENU_TYPE::Graphic;
};

class UISideMenuTab final : public UIBtnShowHideBase {
public:
    static void Describe(Fields& fields);

    /// The tab's page. Empty if there is none, as in the template tab.
    Ref<UISideMenuSub> uicontent;
    Ref<Text> uiLabel;
    // `uiIcon` and `uiBG` are not used.
    Ref<Image> uiIcon;
    Ref<Image> uiBG;
    SIDEMENU_TYPE menuType = SIDEMENU_TYPE::Graphic;

    void Init(std::string name, SIDEMENU_TYPE type);
    /// Called when the tab is clicked. Selects this tab and deselects all others of the graphics overlay.
    void Do();
    /// Changes the tab's appearance, and shows or hides its page. Does nothing if the tab has no page.
    void SetChosen(bool chosen);
};

}  // namespace Qelt::TechArtTool
