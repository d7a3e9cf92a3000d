/*
 * Shows the idle gold gathered so far and lets the player collect it. While the popup is visible,
 * a timer recalculates the reward object owned by FakeWarManage and redraws the amounts.
 * Collecting stores its result in isClickGet and then closes like the close button does, so
 * OnHidden is the one place that reports to the opener.
 */
#include "game/screens/home/UIFakeWarRewardPop.h"

#include <algorithm>

#include "core/localization/LocalizationMgr.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CFakeWarRewardCfg.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"
#include "game/screens/Hint.h"
#include "ui/tools/UIStringUtils.h"

namespace UI {
namespace {

constexpr float kGoldRefreshSeconds = 5;
/// Shown as the highest level of the last reward tier, which has no upper limit.
constexpr int kEndlessLevel = 99999;

// Looks the reward up on every call instead of keeping a reference, and throws if there is none,
// so callers need no null check.
Game::Level::FakeWarReward& IdleReward() {
    const auto& reward = Game::Sprite::FakeWar::FakeWarManage::I().fakeWarReward;
    return reward ? *reward : throw std::logic_error("The idle reward's popup is open, but there is no reward");
}

std::string HourlyRate(int gold) { return Format("{0}/h", gold); }

}  // namespace

void UIFakeWarRewardPop::OnLoad() {
    At("Root/Close").OnClick(Bind(this, &UIFakeWarRewardPop::OnClickClose));
    At("Root/Button").OnClick(Bind(this, &UIFakeWarRewardPop::OnClickCollect));
    OfferHint(At("Root/infoButton"), At("Root/infoWindow"));
}

void UIFakeWarRewardPop::OnShown() {
    UIBase::OnShown();
    // Clears the result of an earlier showing; otherwise closing without collecting could report a
    // collection.
    isClickGet = false;
    ShowGold();
    Game::Data::GameData::I().ServerData().SetLocalData();
    flushTime.Every(kGoldRefreshSeconds, Bind(this, &UIFakeWarRewardPop::ShowGold));
    ShowNextTier();
    At("Root/infoWindow").Hide();
}

void UIFakeWarRewardPop::OnHidden() {
    flushTime.Stop();
    // The data is held in a local so that InitData can be cleared before the callback runs.
    const auto data = DataAs<UIFakeWarRewardPopData>();
    InitData = nullptr;
    if (data) data->closeCallBack(isClickGet);
}

void UIFakeWarRewardPop::ShowGold() {
    Game::Level::FakeWarReward& reward = IdleReward();
    reward.CalculateFakeWarReward();
    At("Root/Tip/Text").SetText(HourlyRate(reward.nowOutputGold));
    // A negative amount is shown as 0.
    At("Root/Coin/Text").SetText(UIStringUtils::ExchangeValue(std::max(reward.goldCount, 0), 2));
}

void UIFakeWarRewardPop::ShowNextTier() {
    const auto& tiers = Cfg::C::CFakeWarRewardCfg::RawList();
    if (tiers.empty()) return;
    const int level = Game::Data::GameData::I().LevelData().CurrGameLevel();
    const auto last = tiers.end() - 1;
    // The search leaves out the last tier, so finding nothing yields that tier itself. It needs
    // tiers in ascending order of level. With tiers 5, 10 and 20, level 7 finds 10 and the window
    // describes 10 to 20 with the gold of tier 20. Level 12 finds nothing before the last, so it
    // describes 20 to kEndlessLevel, again with tier 20's gold.
    const auto paying = std::find_if(tiers.begin(), last, [level](const auto& tier) { return tier->Level() > level; });
    const auto next = paying == last ? last : paying + 1;

    const int until = paying == last ? kEndlessLevel : (*next)->Level();
    At("Root/infoWindow/Text_layer/TXT_title")
        .SetText(Qelt::Localization::LocalizationMgr::Format("ui_idle_next_level", (*paying)->Level(), until));
    At("Root/infoWindow/Content/TXT_reward_gold").SetText(HourlyRate((*next)->Gold()));
}

void UIFakeWarRewardPop::OnClickCollect() {
    // The result must be stored before closing, because OnHidden passes it on.
    isClickGet = IdleReward().GetReward();
    OnClickClose();
}

void UIFakeWarRewardPop::OnClickClose() {
    PlaySound(GameAudioID::ui_button_click);
    Hide();
}

}  // namespace UI
