#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A sound effect or a piece of music. The id is the audio id.
struct CAudioCfg : ICfg {
    CAudioCfg() : ICfg("Id") {}

    Column<std::string> AudioPath{this, "AudioPath", CellRule::AssetAt()};
    Column<int> Type{this, "Type"};
    /// 1 for a loop.
    Column<int> IsLoop{this, "IsLoop"};
    Column<float> Volume{this, "Volume"};
    /// The length in seconds for `AudioObject::Progress`, or 0 for the length of the clip. Does not limit the playback.
    Column<int> Time{this, "Time"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CAudioCfg = H::CH<G::CAudioCfg>;
}
