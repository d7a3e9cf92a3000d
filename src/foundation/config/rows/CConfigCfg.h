#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// Settings of the game. The meaning of K1, K2 and K3 is different for each row.
struct CConfigCfg : ICfg {
    // The ids of the rows that the game uses, with the meaning of K1, K2 and K3.

    /// K1: the seconds from the start of a fight until the player can drag the camera.
    static constexpr int kCameraRow = 1;
    /// Each spawn of an army uses one charge. K1: the army that the player can spawn. K2: the seconds to refill one
    /// charge. K3: the number of charges at which refilling stops.
    static constexpr int kSpawnRow = 2;
    /// K1: the diamonds for watching an advert. K2: the adverts per day. K3: the seconds between two adverts.
    static constexpr int kAdvertRow = 3;
    /// K1: the number of gold draws in a cycle. The last draw of a cycle gives three cards.
    static constexpr int kCycleRow = 4;
    /// K1: the gold of a new player.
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
