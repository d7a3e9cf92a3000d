#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The cards that can be drawn when a draw for gold gives three cards. Each row has the same range of game levels as
/// the row at the same position in `CFightcardCfg`.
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
