#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The reward that grows with time, even while the game is closed, for a range of game levels.
struct CFakeWarRewardCfg : ICfg {
    CFakeWarRewardCfg() : ICfg("id") {}

    /// The first game level after the range of this row. The last row is used for all remaining levels.
    Column<int> Level{this, "Level", CellRule::Ascending()};
    /// The gold per hour.
    Column<int> Gold{this, "Gold"};
    Column<int> Dia{this, "Dia"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CFakeWarRewardCfg = H::CH<G::CFakeWarRewardCfg>;
}
