#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The price in gold for drawing one card, and the cards that can be drawn, for a range of game levels.
struct CFightcardCfg : ICfg {
    CFightcardCfg() : ICfg("id") {}

    /// The first level of the range.
    Column<int> Stage{this, "Stage", CellRule::Ascending()};
    Column<int> Cost{this, "Cost"};
    Column<std::vector<std::string>> Card1{this, "Card1", CellRule::RowOf("ArmyCfg")};
    Column<std::vector<std::string>> Weights1{this, "Weights1", CellRule::WeightsOf("Card1")};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CFightcardCfg = H::CH<G::CFightcardCfg>;
}
