#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// The player's settings: four switches and a button that opens `UILanguage`. The other entries are not available yet
/// and only show a toast.
class UIGameSetting final : public SettingPanel {
public:
    UIGameSetting() : SettingPanel(EPopPanelType::PopUp) {}

    static void UnopenTips();

private:
    std::string assetPath() const override { return "Setting/UIGameSetting"; }
    void OnLoad() override;
    void OnMaskTouched() override { Hide(); }

    /// Sets up the switch "Root/Top/NAME". `isOpen` is the member with its state; `apply` is called after each change.
    void AddSwitch(const std::string& name, bool UIGameSetting::*isOpen, Callback<bool> apply);
    void ShowSwitch(const std::string& name, bool on);

    bool isOpenMusic = true;
    bool isOpenSfx = true;
    bool isOpenNotification = true;
    bool isOpenVibrate = true;
};

}  // namespace UI
