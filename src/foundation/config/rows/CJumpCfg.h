#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A screen of the tab bar. The id is 1 for the heroes and 2 for the shop.
struct CJumpCfg : ICfg {
    CJumpCfg() : ICfg("Id") {}

    Column<std::string> JumpName{this, "JumpName"};
    Column<std::string> Category{this, "Category"};
    Column<std::string> JumpTarget{this, "JumpTarget"};
    /// If the value is from 0 to 100, the screen can be opened. If the value is higher, the screen stays closed and the
    /// text in `HintsDesc` is shown. The player's level has no effect.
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
