#pragma once

#include "foundation/config/CH.h"

namespace Cfg::G {

/// The reward and the difficulty of a level. The id is the level, from 1 to 500.
struct CLevelRewardCfg : ICfg {
    CLevelRewardCfg() : ICfg("Id") {}

    /// The reward in gold.
    Column<int> Reward{this, "Reward"};
    /// The factor for the enemies' hit points, attack and defence.
    Column<float> DifficultyNum{this, "DifficultyNum"};
    Column<int> RewardGem{this, "RewardGem"};
    Column<int> RewardArmy{this, "RewardArmy", CellRule::RowOf("ArmyCfg")};
};

}  // namespace Cfg::G

namespace Cfg::C {
using CLevelRewardCfg = H::CH<G::CLevelRewardCfg>;
}
