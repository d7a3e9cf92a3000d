#pragma once

#include "game/screens/GameScreen.h"

namespace UI {

/// The end of a level: what the victory has brought, or the defeat. It pays nothing itself.
class UISettlement final : public GameScreen {
private:
    std::string assetPath() const override { return "Settlement/UISettlement"; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;

    void ShowRewards();
    void ShowAdvice();
    void OnClickContinue();
};

}  // namespace UI
