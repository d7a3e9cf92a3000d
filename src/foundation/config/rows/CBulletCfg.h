#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The projectile of a skill.
struct CBulletCfg : ICfg {
    CBulletCfg() : ICfg("id") {}

    /// The start position: x, y and z in the attacker's coordinates.
    Column<std::vector<std::string>> Position{this, "Position"};
    /// 1: the flight takes `Parma2` seconds. 2: the speed is `Parma1`. Other values: the projectile only faces the
    /// target.
    Column<int> Style{this, "Style"};
    Column<float> Parma1{this, "Parma1"};
    Column<float> Parma2{this, "Parma2"};
    Column<std::string> BulletEffect{this, "BulletEffect", CellRule::AssetAt()};
    Column<int> BulletSound{this, "BulletSound", CellRule::RowOf("AudioCfg")};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CBulletCfg = H::CH<G::CBulletCfg>;
}
