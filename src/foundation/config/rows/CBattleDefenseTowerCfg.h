#pragma once

#include "foundation/config/CH.h"
#include "foundation/config/cells/CompoundCells.h"

namespace Cfg::G {

/// A defence tower. The game does not use this table.
struct CBattleDefenseTowerCfg : ICfg {
    CBattleDefenseTowerCfg() : ICfg("id") {}

    Column<std::string> Comment{this, "comment"};
    Column<float> HpPct{this, "hp_pct"};
    Column<float> ProtectPct{this, "protect_pct"};
    Column<float> AtkPct{this, "atk_pct"};
    Column<Cm::CTypTxt_ss> LcDesc{this, "lc_desc"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CBattleDefenseTowerCfg = H::CH<G::CBattleDefenseTowerCfg>;
}
