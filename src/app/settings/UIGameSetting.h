#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// The player's settings: four switches that are stored at once, and the way to the choice of language.
class UIGameSetting final : public SettingPanel {
public:
    UIGameSetting() : SettingPanel(EPopPanelType::PopUp) {}

    static void UnopenTips();

private:
    std::string assetPath() const override { return "Setting/UIGameSetting"; }
    void OnLoad() override;
    void OnMaskTouched() override { Hide(); }

    /// Works the switch "Root/Top/NAME", which keeps its state in `isOpen` and reports changes to `apply`.
    void AddSwitch(const std::string& name, bool UIGameSetting::*isOpen, Callback<bool> apply);
    void ShowSwitch(const std::string& name, bool on);

    bool isOpenMusic = true;
    bool isOpenSfx = true;
    bool isOpenNotification = true;
    bool isOpenVibrate = true;
};

}  // namespace UI
