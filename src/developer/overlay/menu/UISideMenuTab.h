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

    /// The page that the tab shows. The tab that others are copied from has none.
    Ref<UISideMenuSub> uicontent;
    Ref<Text> uiLabel;
    // Only stored.
    Ref<Image> uiIcon;
    Ref<Image> uiBG;
    SIDEMENU_TYPE menuType = SIDEMENU_TYPE::Graphic;

    void Init(std::string name, SIDEMENU_TYPE type);
    /// Answers the click: of the tabs of the graphics overlay, only this one is chosen.
    void Do();
    /// Changes the tab's look, and shows or hides its page. A tab without a page is left alone.
    void SetChosen(bool chosen);
};

}  // namespace Qelt::TechArtTool
