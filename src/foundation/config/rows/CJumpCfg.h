#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A screen of the tab bar. The id is 1 for the heroes and 2 for the shop.
struct CJumpCfg : ICfg {
    CJumpCfg() : ICfg("Id") {}

    Column<std::string> JumpName{this, "JumpName"};
    Column<std::string> Category{this, "Category"};
    Column<std::string> JumpTarget{this, "JumpTarget"};
    /// A value from 0 to 100 allows the jump. A higher value refuses the jump and shows the text in `HintsDesc`.
    Column<int> PlayerLevel{this, "PlayerLevel"};
    Column<std::string> Vip{this, "Vip"};
    /// The text itself, not a key of the language tables.
    Column<std::string> HintsDesc{this, "HintsDesc"};
    Column<std::string> Detail{this, "Detail"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CJumpCfg = H::CH<G::CJumpCfg>;
}
