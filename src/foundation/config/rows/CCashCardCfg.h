#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The cards that the player can draw for diamonds, in two pools. The game uses only row 1.
struct CCashCardCfg : ICfg {
    CCashCardCfg() : ICfg("id") {}

    /// A draw for diamonds uses `Card1` if the player has made fewer gold draws than this in the current cycle, and
    /// `Card2` otherwise. For the length of a cycle, see `CConfigCfg::kCycleRow`.
    Column<int> NumCha{this, "NumCha"};
    Column<std::vector<std::string>> Card1{this, "Card1", CellRule::RowOf("ArmyCfg")};
    Column<std::vector<std::string>> Weights1{this, "Weights1", CellRule::WeightsOf("Card1")};
    Column<std::vector<std::string>> Card2{this, "Card2", CellRule::RowOf("ArmyCfg")};
    Column<std::vector<std::string>> Weights2{this, "Weights2", CellRule::WeightsOf("Card2")};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CCashCardCfg = H::CH<G::CCashCardCfg>;
}
