#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// The list of the two themes.
class UITheme final : public SettingPanel {
public:
    /// The theme that `UIThemeItem` shows: 1 or 2; 0 if the player has not opened one yet.
    static inline int _itemNumber = 0;

    static void UnopenTips() { PopUntranslatedUnopenTips(); }

private:
    std::string assetPath() const override { return "Setting/UITheme"; }
    void OnLoad() override;

    void AddWayToTheme(std::string_view path, int itemNumber);
};

/// The details of one theme.
class UIThemeItem final : public SettingPanel {
private:
    std::string assetPath() const override { return "Setting/UIThemeItem"; }
    void OnLoad() override;
    void OnShown() override;

    void ShowTheme(const std::string& sprite, std::string text);
};

}  // namespace UI
