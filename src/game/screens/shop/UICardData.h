#pragma once

#include <vector>

#include "game/shop/Purchases.h"
#include "ui/panels/UIData.h"

namespace UI {

enum class DrawCardTypEnum { COIN_SINGLE_DRAW, COIN_THREE_DRAW, DIAMOND_SINGLE_DRAW };

/// Cards for `UILotteryPop` to show. They are paid for, and their armies have their places.
struct UICardData : UIData {
    static std::shared_ptr<UICardData> Of(Game::Data::Purchases::Pack pack, const Game::Data::Purchases::Draw& draw);
    /// Does nothing for the bag.
    static void ShowArmyOn(int posId, bool shown);

    /// Notes where new armies went and, if there is a `confirmCallBack` to bring them in, hides them.
    void HoldBack(const std::vector<int>& posIds) const;

    /// One army id, or three.
    std::vector<int> idList;
    /// The cells of all armies drawn until the popup closes, -1 for the bag. May be null.
    std::shared_ptr<std::vector<int>> posIdList;
    DrawCardTypEnum DrawCardType = DrawCardTypEnum::COIN_SINGLE_DRAW;
    Callback<> confirmCallBack;
    bool showMoreBtn = true;
};

}  // namespace UI
