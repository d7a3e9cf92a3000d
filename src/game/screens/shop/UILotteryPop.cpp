/*
 * Runs the card popup as a cycle of phases: showing cards starts `Revealing`, a timer leads to
 * `Waiting`, and confirming leads through `Closing` to `Finish`. Buying another pack in `Waiting`
 * replaces the cards and starts `Revealing` again without reopening the popup. `data_` remains the
 * object that the popup was opened with, so its callback and cell list also serve the later packs.
 * `curDrawType_` follows the latest cards instead, and decides which pack is offered next.
 */
#include "game/screens/shop/UILotteryPop.h"

#include <stdexcept>

#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/shop/DrawCycle.h"
#include "game/screens/shop/UIShop.h"
#include "game/tutorial/TutorialMgr.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;
using Qelt::Localization::LocalizationMgr;

namespace {

constexpr float kRevealSeconds = 0.75f;
constexpr float kGlowDelayOfThree = 0.3f;
constexpr float kCloseSeconds = 0.8f;
constexpr float kConfirmBesideMore = -203;
constexpr char kGlow[] = "ui_jiesuo_card";
constexpr char kAppearEffect[] = "ui_jiesuo_card_appear";

void HideEffects(const View& card) {
    card[kGlow].Hide();
    card[kAppearEffect].Hide();
}

}  // namespace

void UILotteryPop::OnLoad() {
    At("Root/BtnOK").OnClick(Bind(this, &UILotteryPop::OnClickConfirm));
    At("Root/BtnMore").OnClick(Bind(this, &UILotteryPop::OnClickMore));
}

void UILotteryPop::OnShown() {
    UIBase::OnShown();
    data_ = DataAs<UICardData>();
    if (!data_) {
        Qelt::D::Error("UILotteryPop was opened without a UICardData");
        return Hide();
    }
    ShowCards(*data_);
    ShowNextPack();

    At("Root/BtnMore").Show(data_->showMoreBtn);
    UiRect& confirm = *At("Root/BtnOK").Get<UiRect>();
    // With the second button visible, the confirm button moves to x = -203 to make room; alone, it
    // sits at x = 0. Its height is kept.
    confirm.SetAnchoredPosition({data_->showMoreBtn ? kConfirmBesideMore : 0, confirm.AnchoredPosition().y});
}

void UILotteryPop::OnHidden() {
    InitData = nullptr;
    // Prevents a pending `EndRevealing` or `Finish` from running on a hidden popup.
    phaseTimer_.Stop();
    orangeCards_.clear();
}

// Both coin types lead to the gold pack, because the cycle and not the previous draw decides
// whether the next one has three cards.
Purchases::Pack UILotteryPop::PackOnSale() const {
    switch (curDrawType_) {
        case DrawCardTypEnum::COIN_SINGLE_DRAW:
        case DrawCardTypEnum::COIN_THREE_DRAW: return Purchases::Pack::Gold;
        case DrawCardTypEnum::DIAMOND_SINGLE_DRAW: return Purchases::Pack::Diamond;
    }
    throw std::invalid_argument("there is no such draw");
}

void UILotteryPop::SetPhase(Phase phase) {
    phase_ = phase;
    // Ignores touches in the other phases, because the buttons have no effect then and must not look pressed.
    At("Root").Get<CanvasGroup>()->takesHits = phase == Phase::Waiting;
}

void UILotteryPop::ShowCards(const UICardData& cards) {
    // `ShowNextPack` reads this through `PackOnSale`, so it must run after `ShowCards`.
    curDrawType_ = cards.DrawCardType;
    const bool isThree = cards.idList.size() > 1;
    const View single = At("Root/SingleDraw");
    const View three = At("Root/ThreeDraw");
    single.Show(!isThree);
    three.Show(isThree);
    cardList_ = isThree ? std::vector{three["Card1"], three["Card2"], three["Card3"]} : std::vector{single["Card2"]};

    orangeCards_.clear();
    for (size_t index = 0; index < cardList_.size(); ++index) {
        const View& card = cardList_[index];
        // `at` throws if there are fewer ids than card views. A list of two ids counts as three
        // cards and would fail at index 2.
        const Cfg::G::CArmyCfg& army = *Cfg::C::CArmyCfg::I(cards.idList.at(index));
        ArmyCard::ShowUpright(card, army);
        HideEffects(card);
        card.Play("card_popup");
        if (UITools::IsOrangeCard(army)) orangeCards_.push_back(card);
        // For three cards, each pass sets the same title. A single card puts its own name there.
        At("Root/Title/Text").SetText(LocalizationMgr::Get(isThree ? "ui_pack_title_crit" : army.Name()));
    }
    // The delay of 0.3 s is shorter than the reveal of 0.75 s, so the glow appears before the
    // buttons work. `phaseTimer_` does not own this countdown, but `OnHidden` empties
    // `orangeCards_`, so a call while the popup is hidden lights nothing.
    if (isThree)
        Qelt::NTimer::CountDown(kGlowDelayOfThree, Bind(this, &UILotteryPop::LightOrangeCards));
    else
        LightOrangeCards();

    At("Root/Title").Play(UITools::animName[UITools::Popup]);
    SetPhase(Phase::Revealing);
    phaseTimer_.After(kRevealSeconds, Bind(this, &UILotteryPop::EndRevealing));
}

void UILotteryPop::LightOrangeCards() {
    for (const View& card : orangeCards_) card[kGlow].Show();
}

void UILotteryPop::EndRevealing() {
    for (const View& card : cardList_) card[kAppearEffect].Show();
    SetPhase(Phase::Waiting);
}

void UILotteryPop::ShowNextPack() {
    const Purchases::Terms terms = Purchases::TermsOf(PackOnSale());
    const Purchases::Refusal refusal = Purchases::Check(PackOnSale());
    // Only missing money turns the price red. `Check` tests money before room, so a full board
    // cannot mask it.
    const bool lacksMoney =
        refusal == Purchases::Refusal::NotEnoughGold || refusal == Purchases::Refusal::NotEnoughDiamonds;
    const View more = At("Root/BtnMore");
    more["NumCoin"].SetNumber(terms.price);
    more["NumCoin"].SetColor(lacksMoney ? UITools::GameColor::Red : UITools::GameColor::Normal);
    more["Coin"].Show(terms.currency == GameCurrencyEnum::CURRENCY_GOLD);
    more["Diamond"].Show(terms.currency == GameCurrencyEnum::CURRENCY_DIAMOND);
    At("Root/DrawSlider").Show(terms.isInCycle);
    ShowDrawCycle(At("Root/DrawSlider"));

    if (const Ref<UILevel> level = WndMgr::Get<UILevel>()) level->ShowDrawCard();
    // A pack bought in this popup can change the price and the cycle that an open shop displays
    // behind it.
    if (const Ref<UIShop> shop = WndMgr::Get<UIShop>(); shop && shop->IsShow()) shop->Refresh();
}

void UILotteryPop::OnClickConfirm() {
    if (phase_ != Phase::Waiting) return;
    PlaySound(GameAudioID::ui_button_receive);
    // Has an effect only while the lottery step is the current one, so later confirmations leave
    // the tutorial alone.
    Game::Tutorial::TutorialMgr::I().FinishStep(Game::Tutorial::TutorStep::STEP_LOTTERY);

    for (const char* path : {"Root/Title", "Root/BtnOK", "Root/BtnMore", "Root/DrawSlider", "Backdrop"})
        At(path).Play(UITools::animName[UITools::Close]);
    for (const View& card : cardList_) {
        HideEffects(card);
        card.Play("card_disappear");
    }
    // Leaving `Waiting` makes a second tap return early. Otherwise it would restart the closing
    // animations and the timer.
    SetPhase(Phase::Closing);
    phaseTimer_.After(kCloseSeconds, Bind(this, &UILotteryPop::Finish));
}

void UILotteryPop::Finish() {
    Hide();
    // `OnHidden` does not reset `data_`, so the callback can still be reached after `Hide`.
    data_->confirmCallBack();
}

// Buys at once, without a question. `Buy` checks the purchase again, so this does not rely on the
// price colour that `ShowNextPack` has set.
void UILotteryPop::OnClickMore() {
    if (phase_ != Phase::Waiting) return;
    PlaySound(GameAudioID::ui_button_receive);
    const Purchases::Pack pack = PackOnSale();
    const Purchases::Draw draw = Purchases::Buy(pack);
    if (draw.refusal == Purchases::Refusal::NotEnoughGold || draw.refusal == Purchases::Refusal::NotEnoughDiamonds) {
        const char* money = draw.refusal == Purchases::Refusal::NotEnoughGold ? "coin" : "diamonds";
        PlaySound(GameAudioID::ui_toast_error);
        return UITools::ShowMsgBox(Format("Whether to get more {0}?", money), Format("Not Enough {0}", money), "OK",
                                   Bind(this, &UILotteryPop::GoToShop));
    }
    // Only missing room or an invalid offer gets here, and `Explain` has a toast for both.
    if (!draw) return Purchases::Explain(draw.refusal);

    UILevel::SetCameraPos(/*idDefault=*/true);
    // Must use `data_` and not the object created below, because `Of` sets neither a callback nor
    // a cell list.
    data_->AddNewArmies(draw.posIds);
    ShowCards(*UICardData::Of(pack, draw));
    ShowNextPack();
    PlaySound(GameAudioID::ui_button_consume);
    PlaySound(GameAudioID::ui_gear_complete);
}

void UILotteryPop::GoToShop() {
    // Comes before `Hide`, so the popup stays open if the shop cannot be loaded.
    if (!WndMgr::EnsureLoaded<UIShop>()) return UITools::UnopenTips();
    Hide();
    // Hiding the battle screen shows the new armies. Therefore, `confirmCallBack` is not needed here.
    if (const Ref<UILevel> level = WndMgr::Get<UILevel>()) level->Hide();
    // A shop that is already open only needs to scroll. Otherwise it is opened with the request to
    // scroll.
    if (const Ref<UIShop> shop = WndMgr::Get<UIShop>(); shop && shop->IsShow())
        shop->ScrollToBottom();
    else
        UITools::JumpToShop(/*isScrollToBottom=*/true);
}

}  // namespace UI
