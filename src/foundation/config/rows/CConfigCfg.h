#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A numbered setting.
struct CConfigCfg : ICfg {
    // The rows that the game reads, and what their K1, K2 and K3 are.
    /// Seconds for which the camera follows the army.
    static constexpr int kCameraRow = 1;
    /// The army that the player can spawn, seconds to recharge, most charges.
    static constexpr int kSpawnRow = 2;
    /// Diamonds for an advert, adverts a day, seconds between two.
    static constexpr int kAdvertRow = 3;
    /// Gold draws in a cycle, whose last one gives three cards.
    static constexpr int kCycleRow = 4;
    /// Gold of a new player.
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
