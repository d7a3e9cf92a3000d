#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A numbered setting.
struct CConfigCfg : ICfg {
    // The rows that the game reads, and what their K1, K2 and K3 are.
    /// K1 is the seconds for which the camera follows the army.
    static constexpr int kCameraRow = 1;
    /// K1 is the army that the player can spawn, K2 the seconds to recharge, K3 the most charges.
    static constexpr int kSpawnRow = 2;
    /// K1 is the diamonds for an advert, K2 the adverts a day, K3 the seconds between two.
    static constexpr int kAdvertRow = 3;
    /// K1 is the gold draws in a cycle, whose last one gives three cards.
    static constexpr int kCycleRow = 4;
    /// K1 is the gold of a new player.
    static constexpr int kStartGoldRow = 5;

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
