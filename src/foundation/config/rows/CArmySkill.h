/*
 * Declares a table row whose typed columns are each paired with a column name, and an alias in
 * `Cfg::C` that wraps the row in `H::CH`.
 */
#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// Like `CArmySkillCfg`, with other columns. The game does not use this table.
struct CArmySkill : ICfg {
    CArmySkill() : ICfg("id") {}

    Column<std::string> Name{this, "name"};
    Column<int> Range{this, "range"};
    // Has no `CellRule`, whereas `Bullet` in `CArmySkillCfg` names `BulletCfg` as its target
    // table.
    Column<int> BulletId{this, "bulletId"};
    Column<float> BulletTime{this, "bulletTime"};
    Column<int> Impact{this, "impact"};
    Column<float> ImpactTime{this, "impactTime"};
    Column<int> LastDmgCount{this, "lastDmgCount"};
    Column<int> LastFmgInterval{this, "lastFmgInterval"};
    Column<int> TargetTelation{this, "targetTelation"};
    Column<int> Width{this, "width"};
    Column<int> Length{this, "length"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CArmySkill = H::CH<G::CArmySkill>;
}
