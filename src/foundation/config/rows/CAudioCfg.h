#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A sound or a piece of music, by the id that it is played with.
struct CAudioCfg : ICfg {
    CAudioCfg() : ICfg("Id") {}

    Column<std::string> AudioPath{this, "AudioPath", CellRule::AssetAt()};
    Column<int> Type{this, "Type"};
    /// Only 1 loops.
    Column<int> IsLoop{this, "IsLoop"};
    Column<float> Volume{this, "Volume"};
    /// Seconds to play; 0 is the clip's own length.
    Column<int> Time{this, "Time"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CAudioCfg = H::CH<G::CAudioCfg>;
}
