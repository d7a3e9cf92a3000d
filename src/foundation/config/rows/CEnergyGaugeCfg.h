#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A step of the energy gauge. The game does not use this table.
struct CEnergyGaugeCfg : ICfg {
    CEnergyGaugeCfg() : ICfg("id") {}

    Column<int> Energynum{this, "energynum"};
    Column<int> Maxdistance{this, "maxdistance"};
    Column<int> Shieldtime{this, "shieldtime"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CEnergyGaugeCfg = H::CH<G::CEnergyGaugeCfg>;
}
