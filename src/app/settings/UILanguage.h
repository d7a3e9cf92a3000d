#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// Shows English and Chinese, with a tick on the current language. The panel cannot change the language yet.
class UILanguage final : public SettingPanel {
public:
    static void UnopenTips();

private:
    std::string assetPath() const override { return "Setting/UILanguage"; }
    void OnLoad() override;
    void OnShown() override;
};

}  // namespace UI
