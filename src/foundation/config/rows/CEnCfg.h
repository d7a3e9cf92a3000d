#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// An English text and its key. The row's id is its line number. The game reads the file with `LocalizationMgr`, not
/// with this class.
struct CEnCfg : ICfg {
    Column<std::string> Key{this, "Key"};
    Column<std::string> Value{this, "Value"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CEnCfg = H::CH<G::CEnCfg>;
}
