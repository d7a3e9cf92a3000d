#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The cards for gold draws with three cards. Each row is for the same game levels as the row with the same index in
/// `CFightcardCfg`.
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
