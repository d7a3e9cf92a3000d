#pragma once

#include <vector>

#include "game/shop/Purchases.h"
#include "ui/panels/UIData.h"

namespace UI {

enum class DrawCardTypEnum { COIN_SINGLE_DRAW, COIN_THREE_DRAW, DIAMOND_SINGLE_DRAW };

/// The cards that `UILotteryPop` shows. Their armies are already on the board or in the bag.
struct UICardData : UIData {
    static std::shared_ptr<UICardData> Of(Game::Data::Purchases::Pack pack, const Game::Data::Purchases::Draw& draw);
    /// Shows or hides the army on a cell. Does nothing for an army in the bag (`posId` is -1).
    static void ShowArmyOn(int posId, bool shown);

    /// Adds the cells of new armies to `posIdList`. If there is a `confirmCallBack`, also hides the armies, and the
    /// callback must show them.
    void AddNewArmies(const std::vector<int>& posIds) const;

    /// One army id, or three.
    std::vector<int> idList;
    /// Collects the cells of the new armies, -1 for the bag. May be null.
    std::shared_ptr<std::vector<int>> posIdList;
    DrawCardTypEnum DrawCardType = DrawCardTypEnum::COIN_SINGLE_DRAW;
    Callback<> confirmCallBack;
    bool showMoreBtn = true;
};

}  // namespace UI
