#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The reward that grows with time, even while the game is closed, for a range of game levels.
struct CFakeWarRewardCfg : ICfg {
    CFakeWarRewardCfg() : ICfg("id") {}

    /// The upper limit of the row's range of game levels, exclusive. The last row has no upper limit.
    Column<int> Level{this, "Level", CellRule::Ascending()};
    /// The gold per hour.
    Column<int> Gold{this, "Gold"};
    Column<int> Dia{this, "Dia"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CFakeWarRewardCfg = H::CH<G::CFakeWarRewardCfg>;
}
