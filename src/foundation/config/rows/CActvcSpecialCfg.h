#pragma once

#include "foundation/config/CH.h"
#include "foundation/config/cells/CompoundCells.h"

namespace Cfg::G {

/// The rewards of a special activity. The game does not use this table.
struct CActvcSpecialCfg : ICfg {
    CActvcSpecialCfg() : ICfg("id") {}

    Column<Json> Type{this, "type"};
    Column<std::vector<Cm::CSettingAsset_oo>> Reward{this, "reward"};
    Column<Cm::CExpr> Expr{this, "expr"};
    Column<int> Arg1{this, "arg1"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CActvcSpecialCfg = H::CH<G::CActvcSpecialCfg>;
}
