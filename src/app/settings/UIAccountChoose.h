#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// A small prompt that opens `UIAccountConnect`.
class UIAccountChoose final : public SettingPanel {
private:
    std::string assetPath() const override { return "Setting/UIAccountChoose"; }
    void OnLoad() override;
};

/// Invites the player to link an outside account, and shows the reward. The button only closes the panel.
class UIAccountConnect final : public SettingPanel {
public:
    static void UnopenTips() { PopUntranslatedUnopenTips(); }

private:
    std::string assetPath() const override { return "Setting/UIAccountConnect"; }
    void OnLoad() override;
};

}  // namespace UI
