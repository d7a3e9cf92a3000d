#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

struct UIPopTipsData : UIData {
    std::string content;
};

/// A card with a short text, opened by `UITools::PopTips`. A timer hides the card after one second. Closing the card
/// does not cancel this timer, so a card that is shown again within the second is hidden early.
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
