#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A line of the English texts; its id is its `Idx`. The game reads the file through `LocalizationMgr`.
struct CEnCfg : ICfg {
    Column<std::string> Key{this, "Key"};
    Column<std::string> Value{this, "Value"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CEnCfg = H::CH<G::CEnCfg>;
}
