#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The effect of a hit. The game does not use this table.
struct CImpactCfg : ICfg {
    CImpactCfg() : ICfg("id") {}

    Column<int> Style{this, "Style"};
    Column<float> Parma1{this, "Parma1"};
    Column<std::string> Parma2{this, "Parma2"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CImpactCfg = H::CH<G::CImpactCfg>;
}
