#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/GameScreen.h"

namespace UI {

struct UIFakeWarRewardPopData : UIData {
    std::string content;
    /// Called when the popup is hidden. The argument is true if gold was collected.
    Callback<bool> closeCallBack;
};

/// The popup that collects the idle reward. Must not be opened while `FakeWarManage` has no reward.
class UIFakeWarRewardPop final : public GameScreen {
private:
    std::string assetPath() const override { return "MainView/UIIdleReward"; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    void ShowGold();
    void ShowNextTier();
    void OnClickCollect();
    void OnClickClose();

    bool isClickGet = false;
    OwnedTimer flushTime;
};

}  // namespace UI
