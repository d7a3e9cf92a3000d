/*
 * Declares a table row that combines plain numbers with four lists of weight and value pairs.
 */
#pragma once

#include "foundation/config/CH.h"
#include "foundation/config/cells/CompoundCells.h"

namespace Cfg::G {

/// An item of the secret shop. The game does not use this table.
struct CSecretShopItemCfg : ICfg {
    CSecretShopItemCfg() : ICfg("id") {}

    Column<int> ItemId{this, "item_id"};
    Column<int> Category{this, "category"};
    Column<int> Chance{this, "chance"};
    // Each element of this list and the next three pairs a `Value` with a `Wgt`. Both members
    // start at 0, so a default-constructed element has no weight.
    Column<std::vector<Cm::CWgtValue_ii>> NumberRange{this, "number_range"};
    Column<std::vector<Cm::CWgtValue_ii>> DiscountType{this, "discount_type"};
    Column<std::vector<Cm::CWgtValue_ii>> DiscountGemsChance{this, "discount_gems_chance"};
    Column<std::vector<Cm::CWgtValue_ii>> DiscountRss{this, "discount_rss"};
    Column<int> GemCost{this, "gem_cost"};
    Column<int> RssCost{this, "rss_cost"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CSecretShopItemCfg = H::CH<G::CSecretShopItemCfg>;
}
