#include "game/shop/Purchases.h"

#include "core/localization/LocalizationMgr.h"
#include "engine/maths/Maths.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/save/GameData.h"
#include "ui/tools/UITools.h"

namespace Game::Data::Purchases {
namespace {

HeroGameData::CardList ListOf(Pack pack) {
    const HeroGameData& catalogue = GameData::I().HeroData();
    if (pack == Pack::Diamond) return catalogue.DiamondDrawList();
    return CardCount(pack) == 1 ? catalogue.SingleDrawList() : catalogue.ThreeDrawList();
}

std::vector<int> ChargeAndPick(Pack pack) {
    HeroGameData& catalogue = GameData::I().HeroData();
    if (pack == Pack::Diamond) return {catalogue.GetRandomSoliderByDiamond()};
    if (CardCount(pack) == 1) return {catalogue.GetRandomSoliderByOne()};
    return catalogue.GetRandomSoliderByThree(/*isSingleDraw=*/true);
}

}  // namespace

int32_t Price(Pack pack) {
    return pack == Pack::Gold ? GameData::I().HeroData().GetCurrDrawCost() : HeroGameData::kDiamondDrawCost;
}

int CardCount(Pack pack) {
    const bool completesCycle = GameData::I().HeroData().GoldNumCha >= CycleLength() - 1;
    return pack == Pack::Gold && completesCycle ? HeroGameData::kBonusCards : 1;
}

int CycleLength() { return HeroGameData::CycleLength(); }

Refusal Check(Pack pack) {
    CurrencyGameData& currency = GameData::I().CurrencyData();
    if (pack == Pack::Gold && currency.ResGold() < Price(pack)) return Refusal::NotEnoughGold;
    if (pack == Pack::Diamond && currency.ResDiamond() < Price(pack)) return Refusal::NotEnoughDiamonds;
    if (GameData::I().FormationData().FreePlaces() < CardCount(pack)) return Refusal::NoRoom;
    return Price(pack) >= 0 && ListOf(pack).HasValidPick() ? Refusal::None : Refusal::NotOnOffer;
}

Draw Buy(Pack pack) {
    Draw draw{.refusal = Check(pack)};
    if (!draw) return draw;
    draw.armyIds = ChargeAndPick(pack);
    draw.posIds = GameData::I().FormationData().CreatMatrixByEmpty(draw.armyIds);
    return draw;
}

Refusal CheckExchange(int offerId) {
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    if (!offer || !(offer->Price() >= 0) || offer->Amount() <= 0) return Refusal::NotOnOffer;
    const double diamonds = GameData::I().CurrencyData().ResDiamond();
    return offer->Price() > diamonds ? Refusal::NotEnoughDiamonds : Refusal::None;
}

Refusal Exchange(int offerId) {
    const Refusal refusal = CheckExchange(offerId);
    if (refusal != Refusal::None) return refusal;
    const auto offer = Cfg::C::CShopCfg::I(offerId);
    GameData::I().CurrencyData().OnSyncCurrencyData(offer->Amount(), -Maths::TruncateToInt(offer->Price()));
    return Refusal::None;
}

void Explain(Refusal refusal) {
    if (refusal == Refusal::NoRoom) UITools::PopText(Qelt::Localization::LocalizationMgr::Get("ui_toast_no_room"));
    if (refusal == Refusal::NotOnOffer) UITools::UnopenTips();
}

}  // namespace Game::Data::Purchases
