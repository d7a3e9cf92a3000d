/*
 * Declares a table row that combines numeric settings with JSON cells for texts, costs and
 * conditions, using the record types of `CompoundCells.h`.
 */
#pragma once

#include "foundation/config/CH.h"
#include "foundation/config/cells/CompoundCells.h"

namespace Cfg::G {

/// A kind of object that can be searched on the map. The game does not use this table.
struct CSearchCfg : ICfg {
    CSearchCfg() : ICfg("id") {}

    Column<int> Type{this, "type"};
    Column<int> SearchId{this, "search_id"};
    Column<int> Lvl{this, "lvl"};
    Column<std::vector<std::string>> NpcId{this, "npc_id"};
    Column<int> DisplayKey{this, "display_key"};
    // The four `lc_` columns hold objects with a `Typ` and a `Txt`, not plain strings like `Name`
    // in other tables.
    Column<Cm::CTypTxt_ss> LcName{this, "lc_name"};
    Column<Cm::CTypTxt_ss> LcDesc{this, "lc_desc"};
    Column<Cm::CTypTxt_ss> LcLocked{this, "lc_locked"};
    Column<Cm::CTypTxt_ss> LcNotFound{this, "lc_not_found"};
    Column<int> DisplayOrder{this, "display_order"};
    Column<int> MaxLevel{this, "max_level"};
    // Both requirement columns need a JSON object in the cell, because `COpArgs_sissi::Initialize`
    // throws on null, which stands for a value that is not an object.
    Column<Cm::COpArgs_sissi> ShowRequirement{this, "show_requirement"};
    Column<Cm::COpArgs_sissi> Requirement{this, "requirement"};
    Column<std::vector<Cm::CValTypId_isi>> CostAsset{this, "cost_asset"};
    Column<int> SearchRadius{this, "search_radius"};
    Column<int> Batch{this, "batch"};
    Column<int> ResetTime{this, "reset_time"};
    Column<int> Create{this, "create"};
    Column<int> CreateMaxNumber{this, "create_max_number"};
    Column<int> CreateCooldown{this, "create_cooldown"};
    Column<int> CreateDistance{this, "create_distance"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CSearchCfg = H::CH<G::CSearchCfg>;
}
