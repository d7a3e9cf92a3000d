#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// A class of troops that belong to no player. The game does not use this table.
struct CNpcTroopClassCfg : ICfg {
    CNpcTroopClassCfg() : ICfg("id") {}

    Column<int> Class{this, "class"};
    Column<std::string> Comment{this, "comment"};
    Column<int> AttackType{this, "attack_type"};
    Column<int> AttackConvoy{this, "attack_convoy"};
    Column<int> HordeBeatCnt{this, "horde_beat_cnt"};
    Column<int> TroopidStart{this, "troopid_start"};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CNpcTroopClassCfg = H::CH<G::CNpcTroopClassCfg>;
}
