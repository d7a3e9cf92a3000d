#pragma once

#include <memory>

#include "game/screens/View.h"

namespace UI {

/// The tab bar with its five tabs. The home, shop and hero screens each have their own tab bar.
class UIMainBottom final : public Object {
public:
    enum Tab { kHome, kShop, kHeroes, kMail, kAlliance };

    static std::unique_ptr<UIMainBottom> Creat(Ref<SceneObject> parent);
    /// Sets the callback that the next `Close` calls. All tab bars share one callback.
    static void SetClickCallBack(Callback<> action);

    /// Shows the tab `selected` as selected. `panelName` is the name of the screen that contains this bar.
    void Show(Tab selected, std::string panelName);
    void Close();
    /// Hides the home, shop and hero screens and shows the one with the name `panelName`. Does nothing if this bar is
    /// on that screen. Only shows a toast if the panel `panelName` is not loaded.
    void CloseOtherWin(const std::string& panelName);

private:
    void OnClickTab(Tab tab);

    View bottomObj_;
    std::string nowPanelName_;
};

}  // namespace UI
