#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A numbered setting. The game reads K1, K2 and K3 of these rows:
///   1  seconds for which the camera follows the army
///   2  the army that the player can spawn, seconds to recharge, most charges
///   3  diamonds for an advert, adverts a day, seconds between two
///   4  gold draws in a cycle, whose last one gives three cards
///   5  gold of a new player
struct CConfigCfg : ICfg {
    CConfigCfg() : ICfg("Id") {}

    Column<int> K1{this, "K1"};
    Column<int> K2{this, "K2"};
    Column<int> K3{this, "K3"};
    Column<float> K4{this, "K4"};
    Column<float> K5{this, "K5"};
    Column<float> K6{this, "K6"};
    Column<std::string> K7{this, "K7"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CConfigCfg = H::CH<G::CConfigCfg>;
}
