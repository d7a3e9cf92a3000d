#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A pack of gold that is sold for diamonds. The id is its slot in the shop.
struct CShopCfg : ICfg {
    /// The shop's template has this many slots.
    static constexpr int kSlots = 3;

    CShopCfg() : ICfg("id", /*lastId=*/kSlots) {}

    Column<std::string> ShopType{this, "ShopType"};
    Column<std::string> Name{this, "Name"};
    Column<std::string> Img{this, "img", CellRule::SpriteIn("ShopAtlas")};
    Column<int> Amount{this, "amount"};
    /// The price in diamonds. The digits after the decimal point are shown, but not charged.
    Column<float> Price{this, "price"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CShopCfg = H::CH<G::CShopCfg>;
}
