#pragma once

#include <vector>

#include "game/shop/Purchases.h"
#include "ui/panels/UIData.h"

namespace UI {

enum class DrawCardTypEnum { COIN_SINGLE_DRAW, COIN_THREE_DRAW, DIAMOND_SINGLE_DRAW };

/// The cards that `UILotteryPop` shows. The player has already paid for them, and their armies are already placed.
struct UICardData : UIData {
    static std::shared_ptr<UICardData> Of(Game::Data::Purchases::Pack pack, const Game::Data::Purchases::Draw& draw);
    /// Shows or hides the army on a cell. Does nothing if `posId` is -1, the bag.
    static void ShowArmyOn(int posId, bool shown);

    /// Adds the cells of new armies to `posIdList`. Also hides the armies if there is a `confirmCallBack`, which shows
    /// them later.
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
