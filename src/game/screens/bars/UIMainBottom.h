#pragma once

#include <memory>

#include "game/screens/View.h"

namespace UI {

/// The tab bar with its five tabs. Each of the three pages has its own copy.
class UIMainBottom final : public Object {
public:
    enum Tab { kHome, kShop, kHeroes, kMail, kAlliance };

    static std::unique_ptr<UIMainBottom> Creat(Ref<SceneObject> parent);
    /// Sets the callback of `Close`, which all tab bars share.
    static void SetClickCallBack(Callback<> action);

    /// `selected` and `panelName` are the page on which this bar is shown.
    void Show(Tab selected, std::string panelName);
    void Close();
    /// Hides the three pages and shows the page `panelName`. Does nothing if this bar is on that page.
    void CloseOtherWin(const std::string& panelName);

private:
    void OnClickTab(Tab tab);

    View bottomObj_;
    std::string nowPanelName_;
};

}  // namespace UI
