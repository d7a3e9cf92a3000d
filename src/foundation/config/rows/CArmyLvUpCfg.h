#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The condition for merging two armies. The id is the army level.
struct CArmyLvUpCfg : ICfg {
    CArmyLvUpCfg() : ICfg("id") {}

    /// The lowest game level that allows the merge.
    Column<int> Stage{this, "Stage"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CArmyLvUpCfg = H::CH<G::CArmyLvUpCfg>;
}
