/*
 * Shows how the last fight ended and leads back to the home screen. `OnShown` branches on
 * `FightManager::IsWin`: a victory lists the amounts from `Victory::Last`, while a defeat shows
 * the first advice whose condition holds, or none. `OnClickContinue` restores the level, then
 * opens the home screen and tells it which rewards to present.
 */
#include "game/screens/level/UISettlement.h"

#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/idle/FakeWarManage.h"
#include "game/progress/Victory.h"
#include "game/save/GameData.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/home/UIMainView.h"
#include "game/shop/Purchases.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

using Game::Data::Victory;
using Game::Sprite::Fight::FightManager;

namespace {

int32_t GoldInIdleChest() {
    const auto& chest = Game::Sprite::FakeWar::FakeWarManage::I().fakeWarReward;
    if (!chest) return 0;
    // Brings `goldCount` up to date before it is read; otherwise the advice would rest on an older
    // amount.
    chest->CalculateFakeWarReward();
    return chest->goldCount;
}

/// Returns the text key of the first advice that applies after a defeat, or an empty text if there is none.
std::string AdviceKey() {
    namespace Purchases = Game::Data::Purchases;
    constexpr int kAnyArmy = -1;
    const Game::Data::FormationGameData& armies = Game::Data::GameData::I().FormationData();
    // The order matters, because the first match wins: armies that the player already has come
    // before a new pack, and a pack that can be paid now comes before ways to get more gold.
    if (armies.CheckHasAutoMergeList(kAnyArmy, /*includeFormation=*/true)) return "ui_settlement_text_merge";
    if (armies.CanReinforce()) return "ui_settlement_text_reserve";
    const Purchases::Terms pack = Purchases::TermsOf(Purchases::Pack::Gold);
    // Advice about gold is useless if the pack does not fit: a pack of 3 cards with 2 free places
    // gives no advice.
    if (armies.FreePlaces() < pack.cardCount) return "";

    const int64_t gold = Game::Data::GameData::I().CurrencyData().ResGold();
    if (gold >= pack.price) return "ui_tutorail_text_pack";
    // With a price of 100 and 70 gold, a chest with 40 is enough and the player is told to collect
    // it. With 20 in the chest, only the exchange remains, if it is possible.
    if (gold + GoldInIdleChest() >= pack.price) return "ui_idle_text_collect";
    constexpr int kSmallestOffer = 1;
    const bool canTrade = Purchases::CheckExchange(kSmallestOffer) == Purchases::Refusal::None;
    return canTrade ? "ui_coins_text_not_enough" : "";
}

}  // namespace

void UISettlement::OnLoad() { At("Root/Button").OnClick(Bind(this, &UISettlement::OnClickContinue)); }

void UISettlement::OnShown() {
    UIBase::OnShown();
    AudioMgr::Instance()->Pause(GameAudioID::solider_cheer);
    AudioMgr::Instance()->Stop(GameAudioID::music_bg_stage);

    const bool isWin = FightManager::IsWin;
    PlaySound(isWin ? GameAudioID::ui_stage_success : GameAudioID::ui_stage_fail);
    At("Root/Win").Show(isWin);
    At("Root/Lose").Show(!isWin);
    if (isWin)
        ShowRewards();
    else
        ShowAdvice();
    At("Root").Play(UITools::animName[UITools::Landing]);
}

void UISettlement::ShowRewards() {
    const Victory& victory = Victory::Last();
    const View rewards = At("Root/Win/Rewards");
    rewards["Gold/Text"].SetText(Format("x{0}", victory.gold));
    rewards["Diamond"].Show(victory.diamonds > 0);
    rewards["Diamond/Text"].SetText(Format("x{0}", victory.diamonds));
    rewards["Army"].Show(victory.armyId > 0);
    // The config row is looked up only for a positive id; other values mean that no army was won.
    if (victory.armyId > 0) ArmyCard::ShowSquare(rewards["Army"], *Cfg::C::CArmyCfg::I(victory.armyId));
}

void UISettlement::ShowAdvice() {
    const std::string key = AdviceKey();
    const View advice = At("Root/Lose/Advice");
    advice.Show(!key.empty());
    if (!key.empty()) advice["Text"].SetText(Qelt::Localization::LocalizationMgr::Get(key));
}

void UISettlement::OnClickContinue() {
    PlaySound(GameAudioID::ui_button_click);
    EnsureMusic(GameAudioID::music_bg_main);
    At("Root").Play(UITools::animName[UITools::Close]);
    GameLevelMgr::I().GameLevelRecovery();
    Hide();

    const auto rewards = std::make_shared<UIMainViewData>();
    // `Victory::Last` is read only after a victory, because it does not describe a lost fight.
    // After a defeat, the home screen gets the default values.
    if (FightManager::IsWin) {
        rewards->isShowFlyGold = true;
        rewards->isShowFlyDiamond = Victory::Last().diamonds > 0;
        rewards->showGotArmy = Victory::Last().armyId;
    }
    WndMgr::Show<UIMainView>(rewards);
}

}  // namespace UI
