/*
 * Declares a table row that mixes plain numbers and text with JSON cells, which are held in the
 * record types of `CompoundCells.h`.
 */
#pragma once

#include "foundation/config/CH.h"
#include "foundation/config/cells/CompoundCells.h"

namespace Cfg::G {

/// A level of a research item. The game does not use this table.
struct CResearchCfg : ICfg {
    CResearchCfg() : ICfg("id") {}

    Column<int> ResearchId{this, "research_id"};
    Column<std::string> Comment{this, "comment"};
    Column<int> Category{this, "category"};
    Column<int> DisplayKey{this, "display_key"};
    Column<Cm::CTypTxt_ss> LcName{this, "lc_name"};
    Column<Cm::CTypTxt_ss> LcDesc{this, "lc_desc"};
    Column<float> Value{this, "value"};
    Column<int> DisplayOrder{this, "display_order"};
    Column<int> Lvl{this, "lvl"};
    Column<int> LvlMax{this, "lvl_max"};
    Column<int> CostTime{this, "cost_time"};
    Column<std::vector<Cm::CValTypId_isi>> CostAsset{this, "cost_asset"};
    Column<std::vector<Cm::CValTypId_isi>> AddAsset{this, "add_asset"};
    // `COpArgs_sissi::Initialize` throws on null, and null is what it receives if the cell's JSON
    // value is not an object.
    Column<Cm::COpArgs_sissi> Requirement{this, "requirement"};
    Column<std::vector<Cm::CValTypIdArg1_isii>> Status{this, "status"};
    Column<Cm::CRowCol_ii> Path{this, "path"};
    // Held as raw JSON without a record type, so code that reads it has to check the value's shape
    // itself.
    Column<Json> PreTech{this, "PreTech"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CResearchCfg = H::CH<G::CResearchCfg>;
}
