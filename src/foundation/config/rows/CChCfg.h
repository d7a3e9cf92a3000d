#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A line of the Chinese texts. The id is its `Idx`. The game reads the file with `LocalizationMgr`.
struct CChCfg : ICfg {
    Column<std::string> Key{this, "Key"};
    Column<std::string> Value{this, "Value"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CChCfg = H::CH<G::CChCfg>;
}
