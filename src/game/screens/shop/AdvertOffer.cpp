/*
 * Keeps the shop row for diamond adverts up to date and pays the player for watching. `Show` fills
 * the row and starts a timer that repeats `ShowStatus`. `Watch` is reached from the row's button
 * or from the message box for missing diamonds, and stops if the reward is cooling down or used
 * up. Otherwise it plays an advert, and both outcomes end in `Reward`.
 */
#include "game/screens/shop/AdvertOffer.h"

#include "base/Log.h"
#include "core/localization/LocalizationMgr.h"
#include "game/screens/bars/TopResourceMgr.h"
#include "game/shop/AdvertReward.h"
#include "sdk/adverts/AppLovinAds.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/tools/UIStringUtils.h"
#include "ui/tools/UITools.h"

namespace UI {

namespace AdvertReward = Game::Data::AdvertReward;
using Qelt::Localization::LocalizationMgr;

AdvertOffer::AdvertOffer(const View& row) : row_(row) {
    row_["Button"].OnClick(Bind(this, &AdvertOffer::Watch));
    // Reports only finished adverts; a failure comes through the callback that `Watch` passes to
    // `Play`.
    AppLovinAds::Instance()->RegisterAdListener(Bind(this, &AdvertOffer::OnAdvertFinished));
}

void AdvertOffer::Show() {
    row_["Img/Text"].SetText(Format("+{0}", AdvertReward::Diamonds()));
    row_["Lmt"].SetNumber(AdvertReward::PerDay());
    ShowStatus();
    // The countdown and the end of the cooldown depend only on the time, so the row has to check
    // them every second.
    adsTimer_.Every(1, Bind(this, &AdvertOffer::ShowStatus));
}

void AdvertOffer::ShowStatus() {
    const AdvertReward::Refusal refusal = AdvertReward::Check();
    const bool coolsDown = refusal == AdvertReward::Refusal::CoolingDown;
    const View button = row_["Button"];
    for (const char* part : {"Lip", "Face", "Img", "Text"})
        button[part].SetColor(refusal == AdvertReward::Refusal::None ? UITools::GameColor::Normal
                                                                     : UITools::GameColor::Grey);
    button["Img"].Show(!coolsDown);
    button["Text"].Show(!coolsDown);
    row_["CDPill"].Show(coolsDown);
    row_["CDText"].Show(coolsDown);
    // Rounds up, so that the text shows 0 only when the time is over: 1 ms gives 1 second, 2000 ms
    // give 2, and 2001 ms give 3.
    const auto secondsLeft = static_cast<int>((AdvertReward::CooldownLeftMilliseconds() + 999) / 1000);
    row_["CDText"].SetText(UIStringUtils::SecondsToFormatTime(secondsLeft, /*isHideHour=*/true, /*isHideMin=*/false));
    row_["Curr"].SetNumber(AdvertReward::LeftToday());
}

void AdvertOffer::OfferForMissingDiamonds() {
    // Makes `Watch` answer with a short text instead of another message box if no adverts are left
    // today. Stays set until an advert is started.
    isNeedToShowToast_ = true;
    UIMsgBoxsData waiting;
    waiting.isCountingDown = true;
    UITools::ShowMsgBox(
        LocalizationMgr::Get("ui_diamond_text_not_enough"), LocalizationMgr::Get("ui_diamond_tilte_not_enough"),
        LocalizationMgr::Get("ui_shop_ads_diamond"), Bind(this, &AdvertOffer::Watch), nullptr, &waiting);
}

void AdvertOffer::Watch() {
    Log::Warning("  click play ad ");
    const AdvertReward::Refusal refusal = AdvertReward::Check();
    if (refusal == AdvertReward::Refusal::CoolingDown) return;
    if (refusal == AdvertReward::Refusal::UsedUp) {
        const std::string noneLeft = LocalizationMgr::Get("ui_shop_ads_toast_none");
        return isNeedToShowToast_ ? UITools::PopText(noneLeft) : UITools::ShowMsgBox(noneLeft, "", "OK");
    }
    isNeedToShowToast_ = false;
    AppLovinAds::Instance()->Play(Bind(this, &AdvertOffer::OnAdvertFailed));
}

void AdvertOffer::OnAdvertFinished() {
    Log::Info("  Ad Play Success   ");
    Reward();
}

// Pays the diamonds even if no advert could be loaded, because the failure is not the player's fault.
void AdvertOffer::OnAdvertFailed() {
    Reward();
    Log::Info("  Ad Play Failed ");
}

void AdvertOffer::Reward() {
    // `Grant` comes first, so the diamonds are paid even if the row is no longer visible. Only the
    // flying diamonds and the update of the row are skipped then.
    if (!AdvertReward::Grant() || !row_->ActiveInHierarchy()) return;
    Logic::TopResourceMgr::I().TopRes()->Fly(GameCurrencyEnum::CURRENCY_DIAMOND);
    Show();
}

}  // namespace UI
