#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A sound clip. The game does not use this table.
struct CGameAudioCfg : ICfg {
    CGameAudioCfg() : ICfg("Id") {}

    Column<std::string> AudioPath{this, "AudioPath", CellRule::AssetAt()};
    Column<int> IsLoop{this, "IsLoop"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CGameAudioCfg = H::CH<G::CGameAudioCfg>;
}
