#pragma once

#include <memory>

#include "game/screens/View.h"

namespace UI {

/// The row of five tabs. Each of the three pages has a copy of its own.
class UIMainBottom final : public Object {
public:
    enum Tab { kHome, kShop, kHeroes, kMail, kAlliance };

    static std::unique_ptr<UIMainBottom> Creat(Ref<SceneObject> parent);
    /// All bars share the callback; only `Close` calls it.
    static void SetClickCallBack(Callback<> action);

    /// Marks the tab of the page that the bar is on.
    void Show(Tab selected, std::string panelName);
    void Close();
    /// Hides the three pages and shows the panel of that name, unless it is the bar's own.
    void CloseOtherWin(const std::string& panelName);

private:
    void OnClickTab(Tab tab);

    View bottomObj_;
    std::string nowPanelName_;
};

}  // namespace UI
