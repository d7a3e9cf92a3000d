/*
 * Works out what a pack or an exchange costs and yields, checks it against the player's money,
 * free places and the tables, and carries it out. `Buy` and `Exchange` start with the same checks
 * that screens can call beforehand, and return before changing anything if refused. No state is
 * kept here: each call reads `GameData` afresh, so terms can differ before and after a purchase.
 */
#include "game/shop/Purchases.h"

#include <stdexcept>

#include "core/localization/LocalizationMgr.h"
#include "engine/maths/Maths.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/save/GameData.h"
#include "ui/tools/UITools.h"

namespace Game::Data::Purchases {
namespace {

/// Charges the price and picks the cards.
std::vector<int> DrawCards(Pack pack, int cardCount) {
    HeroGameData& catalogue = GameData::I().HeroData();
    switch (pack) {
        case Pack::Gold:
            if (cardCount > 1) return catalogue.GetRandomSoliderByThree(/*isSingleDraw=*/true);
            return {catalogue.GetRandomSoliderByOne()};
        case Pack::Diamond: return {catalogue.GetRandomSoliderByDiamond()};
    }
    throw std::invalid_argument("there is no such pack");
}

}  // namespace

Terms TermsOf(Pack pack) {
    const HeroGameData& catalogue = GameData::I().HeroData();
    switch (pack) {
        case Pack::Gold: {
            // In a cycle of 10, counts 0 to 8 give one card and count 9 gives the bonus pack,
            // which is the tenth. `>=` also covers a count beyond the end of the cycle.
            const bool completesCycle = catalogue.GoldNumCha >= CycleLength() - 1;
            return {.currency = GameCurrencyEnum::CURRENCY_GOLD,
                    .price = catalogue.GetCurrDrawCost(),
                    .cardCount = completesCycle ? HeroGameData::kBonusCards : 1,
                    .list = completesCycle ? catalogue.ThreeDrawList() : catalogue.SingleDrawList(),
                    .question = "ui_shop_pack_confirm",
                    .isInCycle = true};
        }
        case Pack::Diamond:
            return {.currency = GameCurrencyEnum::CURRENCY_DIAMOND,
                    .price = HeroGameData::kDiamondDrawCost,
                    .cardCount = 1,
                    .list = catalogue.DiamondDrawList(),
                    .question = "ui_shop_super_pack_confirm",
                    .isInCycle = false};
    }
    throw std::invalid_argument("there is no such pack");
}

int CycleLength() { return HeroGameData::CycleLength(); }

Refusal Check(Pack pack) {
    const Terms terms = TermsOf(pack);
    CurrencyGameData& currency = GameData::I().CurrencyData();
    switch (terms.currency) {
        case GameCurrencyEnum::CURRENCY_GOLD:
            if (currency.ResGold() < terms.price) return Refusal::NotEnoughGold;
            break;
        case GameCurrencyEnum::CURRENCY_DIAMOND:
            if (currency.ResDiamond() < terms.price) return Refusal::NotEnoughDiamonds;
            break;
    }
    if (GameData::I().FormationData().FreePlaces() < terms.cardCount) return Refusal::NoRoom;
    // A negative price would pass the money tests above, so it is refused here. The test of the
    // list prevents charging for a pack without a valid card.
    return terms.price >= 0 && terms.list.HasValidPick() ? Refusal::None : Refusal::NotOnOffer;
}

Draw Buy(Pack pack) {
    Draw draw{.refusal = Check(pack)};
    if (!draw) return draw;
    // The card count is read before the draw, while the cycle still stands where `Check` saw it.
    draw.armyIds = DrawCards(pack, TermsOf(pack).cardCount);
    // Relies on `Check` having found enough free places for the cards.
    draw.posIds = GameData::I().FormationData().CreatMatrixByEmpty(draw.armyIds);
    return draw;
}

Refusal CheckExchange(int offerId) {
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    // The negated comparison also refuses a price that is NaN, which `Price() < 0` would let
    // through.
    if (!offer || !(offer->Price() >= 0) || offer->Amount() <= 0) return Refusal::NotOnOffer;
    const double diamonds = GameData::I().CurrencyData().ResDiamond();
    return offer->Price() > diamonds ? Refusal::NotEnoughDiamonds : Refusal::None;
}

Refusal Exchange(int offerId) {
    const Refusal refusal = CheckExchange(offerId);
    if (refusal != Refusal::None) return refusal;
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    // Adds the gold and subtracts the diamonds in one call. A fraction is dropped from the charge:
    // a price of 10.5 costs 10 diamonds, although `CheckExchange` compares the full 10.5 with the
    // balance.
    GameData::I().CurrencyData().OnSyncCurrencyData(offer->Amount(), -Maths::TruncateToInt(offer->Price()));
    return Refusal::None;
}

void Explain(Refusal refusal) {
    if (refusal == Refusal::NoRoom) UITools::PopText(Qelt::Localization::LocalizationMgr::Get("ui_toast_no_room"));
    if (refusal == Refusal::NotOnOffer) UITools::UnopenTips();
}

}  // namespace Game::Data::Purchases
