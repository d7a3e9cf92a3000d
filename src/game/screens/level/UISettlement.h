#pragma once

#include "game/screens/GameScreen.h"

namespace UI {

/// The result screen after a fight. Shows the rewards of a victory, or advice after a defeat. The rewards are already
/// paid.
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
