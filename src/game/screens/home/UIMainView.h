#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/GameScreen.h"
#include "game/screens/bars/UIMainBottom.h"
#include "game/screens/home/RewardBox.h"

namespace UI {

/// The rewards of the last fight. They are already paid; the home screen only shows them.
struct UIMainViewData : UIData {
    bool isShowFlyGold = false;
    bool isShowFlyDiamond = false;
    /// An army id, or 0.
    int showGotArmy = 0;
};

/// The home screen: the idle battle, the chest of the idle reward, the page of ten levels, and the button to the
/// battle.
class UIMainView final : public GameScreen {
public:
    /// Shows the chest for the current idle reward. With `isGetCoin`, coins fly into the currency bar.
    void FlushFakeWarReward(bool isGetCoin);
    void SetGameLevelData();

private:
    std::string assetPath() const override { return "MainView/UIMainView"; }
    bool SyncLoad() const override { return true; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    /// Makes the object at `path` a button. Each click is reported to the analytics with the destination `toPage`,
    /// plays the sound and calls `handler`.
    void AddPageButton(std::string_view path, std::string toPage, int sound, Callback<> handler);
    void OnClickBattle();
    void OnClickIdleReward();
    void SetImageByAtlas();
    void PresentRewards(const UIMainViewData& rewards);

    void FlushGetRewardAnim(EventArgs& args);
    void CloseGoldenChest();
    void PlayOnChest(const std::string& state);

    void DoTutorStartDialogue();
    void DoTutorBattleBtn();

    std::unique_ptr<UIMainBottom> mainBottom;
    std::vector<RewardBox> rewardBoxList;
    OwnedTimer flushTime;
    /// Delays the card of a won army. Cancelled when this screen is hidden, so that the card does not cover a fight.
    OwnedTimer wonArmyTimer_;
    /// The number of coin effects that have not reached the chest yet.
    int playGetCoin = 0;
};

}  // namespace UI
