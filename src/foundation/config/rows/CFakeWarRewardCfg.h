#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A gold rate of the idle battle.
struct CFakeWarRewardCfg : ICfg {
    CFakeWarRewardCfg() : ICfg("id") {}

    /// The game level at which the next row takes over.
    Column<int> Level{this, "Level", CellRule::Ascending()};
    /// The gold of one hour.
    Column<int> Gold{this, "Gold"};
    Column<int> Dia{this, "Dia"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CFakeWarRewardCfg = H::CH<G::CFakeWarRewardCfg>;
}
