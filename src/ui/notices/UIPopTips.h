#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

struct UIPopTipsData : UIData {
    std::string content;
};

/// One line on a small card, opened by `UITools::PopTips`. Each showing hides it a second later, even if it was closed
/// and shown anew meanwhile.
class UIPopTips final : public UIBase {
public:
    UIPopTips() : UIBase(EPopPanelType::PopupNoMask) {}

    bool CoversScreen() const override { return false; }

private:
    std::string assetPath() const override { return "Common/Tips/UINotOpenTips"; }
    void OnLoad() override { AddClick("Root/Close", Bind(this, &UIPopTips::OnClickCloseBtn)); }
    void OnShown() override;
    void OnHidden() override { InitData = nullptr; }
    void OnClickCloseBtn() { Hide(); }
};

}  // namespace UI
