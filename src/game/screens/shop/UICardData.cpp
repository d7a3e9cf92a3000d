#include "game/screens/shop/UICardData.h"

#include "battle/armies/TBaseArmyFormation.h"
#include "engine/scene/SceneObject.h"
#include "game/save/GameData.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;

std::shared_ptr<UICardData> UICardData::Of(Purchases::Pack pack, const Purchases::Draw& draw) {
    const auto cards = std::make_shared<UICardData>();
    cards->idList = draw.armyIds;
    if (pack == Purchases::Pack::Diamond)
        cards->DrawCardType = DrawCardTypEnum::DIAMOND_SINGLE_DRAW;
    else if (draw.armyIds.size() > 1)
        cards->DrawCardType = DrawCardTypEnum::COIN_THREE_DRAW;
    return cards;
}

void UICardData::ShowArmyOn(int posId, bool shown) {
    const auto army = Game::Data::GameData::I().FormationData().GetMatrixByPosId(posId);
    if (army && army->gameObject) army->gameObject->SetActive(shown);
}

void UICardData::HoldBack(const std::vector<int>& posIds) const {
    for (const int posId : posIds) {
        if (confirmCallBack) ShowArmyOn(posId, false);
        if (posIdList) posIdList->push_back(posId);
    }
}

}  // namespace UI
