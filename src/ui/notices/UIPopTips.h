#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

struct UIPopTipsData : UIData {
    std::string content;
};

/// A card with one line of text, opened by `UITools::PopTips`. Hidden one second after each `Show`, even if it was
/// closed and shown again in that second.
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
