/*
 * Turns a completed draw into data for the card popup, and handles the board armies of further
 * draws made there.
 */
#include "game/screens/shop/UICardData.h"

#include <stdexcept>

#include "battle/armies/TBaseArmyFormation.h"
#include "engine/scene/SceneObject.h"
#include "game/save/GameData.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;

namespace {

DrawCardTypEnum TypeOf(Purchases::Pack pack, bool hasSeveral) {
    switch (pack) {
        case Purchases::Pack::Gold:
            return hasSeveral ? DrawCardTypEnum::COIN_THREE_DRAW : DrawCardTypEnum::COIN_SINGLE_DRAW;
        case Purchases::Pack::Diamond: return DrawCardTypEnum::DIAMOND_SINGLE_DRAW;
    }
    throw std::invalid_argument("there is no such pack");
}

}  // namespace

std::shared_ptr<UICardData> UICardData::Of(Purchases::Pack pack, const Purchases::Draw& draw) {
    const auto cards = std::make_shared<UICardData>();
    cards->idList = draw.armyIds;
    cards->DrawCardType = TypeOf(pack, draw.armyIds.size() > 1);
    return cards;
}

void UICardData::ShowArmyOn(int posId, bool shown) {
    const auto army = Game::Data::GameData::I().FormationData().GetMatrixByPosId(posId);
    // The cell may hold no army, and an army may have no scene object yet.
    if (army && army->gameObject) army->gameObject->SetActive(shown);
}

void UICardData::AddNewArmies(const std::vector<int>& posIds) const {
    for (const int posId : posIds) {
        // Without a callback nothing would show the army again, so it stays visible.
        if (confirmCallBack) ShowArmyOn(posId, false);
        // The list is shared, so this const method can append to it and its other holders see the
        // new cells.
        if (posIdList) posIdList->push_back(posId);
    }
}

}  // namespace UI
