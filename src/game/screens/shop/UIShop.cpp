/*
 * Builds the shop page once on loading, updates it on each showing, and handles a purchase in two
 * steps. A click checks the purchase and opens a message box with the price; confirming it calls a
 * second method that buys. `Purchases` checks again in that second step, because money or room may
 * have changed while the box was open. Refusals from both steps go to `Explain`, which picks the
 * advert offer, the way to the gold offers, or a toast.
 */
#include "game/screens/shop/UIShop.h"

#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/device/Device.h"
#include "engine/ui/UiRect.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/screens/Hint.h"
#include "game/screens/bars/UITopResource.h"
#include "game/screens/shop/DrawCycle.h"
#include "game/screens/shop/UILotteryPop.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;
using Qelt::Localization::LocalizationMgr;

namespace {

// `OnLoad` and `Refresh` both walk this table, so an entry gets its click handler and its price
// from the same path.
constexpr std::pair<const char*, Purchases::Pack> kStands[] = {{"Treasure/NormalCard", Purchases::Pack::Gold},
                                                               {"Treasure/SuperCard", Purchases::Pack::Diamond}};
constexpr float kScrollSeconds = 0.5f;

void AskForConfirmation(std::string question, Callback<> onConfirmed) {
    UITools::ShowMsgBox(std::move(question), LocalizationMgr::Get("ui_shop_exchange_title"),
                        LocalizationMgr::Get("ui_btn_confirm"), std::move(onConfirmed));
}

}  // namespace

void UIShop::PlaceView(Vector2 lowerOffset, Vector2 upperOffset) {
    const Ref<UIShop> shop = WndMgr::Get<UIShop>();
    // `page_` is empty until `OnLoad` has run, even if the screen object already exists.
    if (shop && shop->page_) shop->page_.Get<UiRect>()->SetOffsets(lowerOffset, upperOffset);
}

bool UIShop::IsNetOK() { return Device::CurrentReachability() != Reachability::None; }

void UIShop::OnLoad() {
    page_ = At("Root/BG/View");
    // Taken before any scrolling, so that `OnShown` can return the page to its original place.
    startPosition_ = page_.Get<UiRect>()->AnchoredPosition();
    OfferHint(page_["Person"], page_["Tips"]);
    for (const auto& [stand, pack] : kStands) LoadPack(page_[stand], pack);
    for (int slot = 1; slot <= Cfg::G::CShopCfg::kSlots; ++slot) LoadExchange(slot);
    // `OnShown`, `OnHidden` and `Explain` use `adverts_` without a null check, so it has to be
    // created during loading.
    adverts_ = std::make_unique<AdvertOffer>(page_["WatchForCoin"]);

    mainBottom = UIMainBottom::Creat(GetChild("Root"));
    mainBottom->Show(UIMainBottom::kShop, "UIShop");
    UIMainBottom::SetClickCallBack(Bind(this, &UIShop::Hide));
}

void UIShop::LoadPack(const View& stand, Pack pack) {
    OfferHint(stand["Tip"], stand["TipInfo"]);
    stand["Button"].OnClick([shop = Ref(this), pack] {
        if (shop) shop->OnClickPack(pack);
    });
}

// The id selects the table row, the cell and the title: 2 stands for row 2, "Item2" and
// "ui_shop_exchange_2". If the row is missing, the cell keeps its default content and gets no
// click handler.
void UIShop::LoadExchange(int offerId) {
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    if (!offer) return Qelt::D::Error("cfg为空！");
    const View cell = page_[Format("Coins/CardGrid/Item{0}", offerId)];
    cell["TitleText"].SetText(LocalizationMgr::Get(Format("ui_shop_exchange_{0}", offerId)));
    cell["CoinImg"].SetSprite("ShopAtlas", offer->Img());
    cell["Num"].SetNumber(offer->Amount());
    cell["Button/Amount/Text"].SetText(Format("{0}", offer->Price()));
    cell["Button"].OnClick([shop = Ref(this), offerId] {
        if (shop) shop->OnClickExchange(offerId);
    });
}

void UIShop::OnShown() {
    UIBase::OnShown();
    TopBar().SetClickShopCallBack(Bind(this, &UIShop::ScrollToBottom));
    Refresh();
    adverts_->Show();

    // A tween still running from the last visit would move the page away from the restored
    // position.
    scrolling_.Kill();
    page_.Get<UiRect>()->SetAnchoredPosition(startPosition_);
    const auto data = DataAs<UIShopData>();
    // Uses up the request, so that it does not apply to a later showing. The local `data` keeps it
    // alive for the test below.
    InitData = nullptr;
    if (data && data->isScrollToBottom) ScrollToBottom();
}

void UIShop::Refresh() {
    ShowDrawCycle(page_["Treasure/NormalCard/Slider"]);
    for (const auto& [stand, pack] : kStands)
        page_[stand]["Button/Amount/Text"].SetNumber(Purchases::TermsOf(pack).price);
}

void UIShop::ScrollToBottom() {
    // The distance that lifts the button of the second offer to the height of "TopAnch". It
    // shrinks to 0 as the page scrolls there.
    const float toTheTop = page_["TopAnch"]->Position().y - page_["Coins/CardGrid/Item2/Button"]->Position().y;
    const float toTheEnd = At("Root/BG").Get<UiRect>()->WorldExtent().y - page_.Get<UiRect>()->WorldExtent().y;
    scrolling_.Kill();
    // Takes the smaller distance and never moves down: 5 and 3 give 3, while 5 and -1 give 0. The
    // move is relative, so the previous tween is stopped first to keep the two from adding up.
    scrolling_ = Tween::MoveBy(page_.Object(), {0, std::max(std::min(toTheTop, toTheEnd), 0.0f), 0}, kScrollSeconds);
    page_["Coins/CardGrid"].Get<ClipPlayer>()->Play();
}

void UIShop::OnClickPack(Pack pack) {
    // Checks before asking, so that the player is not asked to confirm a purchase that would be
    // refused.
    if (const Refusal refusal = Purchases::Check(pack); refusal != Refusal::None) return Explain(refusal);
    const Purchases::Terms terms = Purchases::TermsOf(pack);
    AskForConfirmation(LocalizationMgr::Format(terms.question, terms.price), [shop = Ref(this), pack] {
        if (shop) shop->BuyPack(pack);
    });
}

void UIShop::BuyPack(Pack pack) {
    const Purchases::Draw draw = Purchases::Buy(pack);
    if (!draw) return Explain(draw.refusal);
    PlaySound(GameAudioID::ui_button_consume);
    // More than one card means that this pack completed the cycle, which gets an extra sound.
    if (draw.armyIds.size() > 1) PlaySound(GameAudioID::ui_gear_complete);
    WndMgr::Show<UILotteryPop>(UICardData::Of(pack, draw));
    Refresh();
}

void UIShop::OnClickExchange(int offerId) {
    if (const Refusal refusal = Purchases::CheckExchange(offerId); refusal != Refusal::None) return Explain(refusal);
    // Needs no null check, because `CheckExchange` returns `NotOnOffer` for a missing row.
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    AskForConfirmation(LocalizationMgr::Format("ui_shop_exchange_confirm", offer->Price(), offer->Amount()),
                       [shop = Ref(this), offerId] {
                           if (shop) shop->Exchange(offerId);
                       });
}

void UIShop::Exchange(int offerId) {
    if (const Refusal refusal = Purchases::Exchange(offerId); refusal != Refusal::None) return Explain(refusal);
    // The exchange is already done here. Only the animation depends on the shop still being open.
    if (IsShow()) TopBar().Fly(GameCurrencyEnum::CURRENCY_GOLD);
}

// Handles both kinds of missing money itself, because `Purchases::Explain` does nothing for them.
// Missing gold leads to the exchange offers further down this page.
void UIShop::Explain(Refusal refusal) {
    if (refusal == Refusal::NotEnoughDiamonds) return adverts_->OfferForMissingDiamonds();
    if (refusal != Refusal::NotEnoughGold) return Purchases::Explain(refusal);
    UITools::ShowMsgBox(LocalizationMgr::Get("ui_coins_text_not_enough"),
                        LocalizationMgr::Get("ui_coins_tilte_not_enough"),
                        LocalizationMgr::Get("ui_coins_btn_goto_shop"), Bind(this, &UIShop::ScrollToBottom));
}

}  // namespace UI
