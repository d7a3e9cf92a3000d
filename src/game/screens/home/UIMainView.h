#pragma once

#include "foundation/frame/NTimer.h"
#include "game/screens/GameScreen.h"
#include "game/screens/bars/UIMainBottom.h"
#include "game/screens/home/RewardBox.h"

namespace UI {

/// What the level just left has brought. All of it is booked already; the home screen only presents it.
struct UIMainViewData : UIData {
    bool isShowFlyGold = false;
    bool isShowFlyDiamond = false;
    /// An army id, or 0.
    int showGotArmy = 0;
};

/// The home screen: the idle battle with its chest, the page of ten levels, and the button to the battle.
class UIMainView final : public GameScreen {
public:
    /// Shows the chest that fits the idle gold; with `isGetCoin` coins fly into the bar.
    void FlushFakeWarReward(bool isGetCoin);
    void SetGameLevelData();

private:
    std::string assetPath() const override { return "MainView/UIMainView"; }
    bool SyncLoad() const override { return true; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    /// Also reports the click to the analytics, as the way to `toPage`.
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
    std::shared_ptr<Qelt::NTimer::Timer> flushTime = Qelt::NTimer::New();
    /// Ends with the showing, so that the card never covers a fight or greets another character.
    std::shared_ptr<Qelt::NTimer::Timer> wonArmyTimer_ = Qelt::NTimer::New();
    /// Bursts of coins that are on their way to the chest.
    int playGetCoin = 0;
};

}  // namespace UI
