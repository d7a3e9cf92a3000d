#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The card pool of the gold draw with three cards. Each row belongs to the row of `CFightcardCfg` at the same
/// position.
struct CGoldCardCfg : ICfg {
    CGoldCardCfg() : ICfg("id") {}

    Column<int> Cost{this, "Cost"};
    Column<std::vector<std::string>> Card1{this, "Card1", CellRule::RowOf("ArmyCfg")};
    Column<std::vector<std::string>> Weights1{this, "Weights1", CellRule::WeightsOf("Card1")};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CGoldCardCfg = H::CH<G::CGoldCardCfg>;
}
