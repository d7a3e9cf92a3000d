#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// An offer of an activity. The game does not use this table.
struct CActivityCfg : ICfg {
    CActivityCfg() : ICfg("id") {}

    Column<std::string> Name{this, "Name"};
    Column<std::string> Des{this, "Des"};
    Column<std::string> Res{this, "Res"};
    Column<int> ArmyID{this, "ArmyID", CellRule::RowOf("ArmyCfg")};
    Column<float> Price{this, "price"};
    Column<int> Limit{this, "Limit"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CActivityCfg = H::CH<G::CActivityCfg>;
}
