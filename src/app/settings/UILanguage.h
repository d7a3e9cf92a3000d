#pragma once

#include "app/settings/SettingPanel.h"

namespace UI {

/// Offers English and Chinese, and changes nothing: Chinese answers that it is not open yet.
class UILanguage final : public SettingPanel {
public:
    static void UnopenTips();

private:
    std::string assetPath() const override { return "Setting/UILanguage"; }
    void OnLoad() override;
};

}  // namespace UI
