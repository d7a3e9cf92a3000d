#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// Like `CBulletCfg`, with other columns. The game does not use this table.
struct CBullet : ICfg {
    CBullet() : ICfg("id") {}

    Column<int> ImpactType{this, "impactType"};
    Column<float> Parma1{this, "parma1"};
    Column<float> Parma2{this, "parma2"};
    Column<std::string> BulletEffect{this, "bulletEffect"};
    Column<int> BulletSound{this, "bulletSound"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CBullet = H::CH<G::CBullet>;
}
