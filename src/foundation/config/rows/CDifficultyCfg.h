#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A point of the curve for the strength of enemies after level 500.
struct CDifficultyCfg : ICfg {
    CDifficultyCfg() : ICfg("Id") {}

    Column<int> Stage{this, "Stage", CellRule::Ascending()};
    /// The strength at the level `Stage`, relative to level 500.
    Column<float> DifficultyKey{this, "DifficultyKey"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CDifficultyCfg = H::CH<G::CDifficultyCfg>;
}
