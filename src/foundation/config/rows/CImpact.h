#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// Like `CImpactCfg`, with other column names. The game does not use this table.
struct CImpact : ICfg {
    CImpact() : ICfg("id") {}

    Column<int> ImpactType{this, "impactType"};
    Column<float> Parma1{this, "parma1"};
    Column<std::string> Parma2{this, "parma2"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CImpact = H::CH<G::CImpact>;
}
