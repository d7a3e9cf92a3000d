#pragma once

#include <cstdint>

#include "foundation/config/Row.h"

namespace Cfg::G {
struct CLevelRewardCfg;
}

namespace Game::Data {

/// The player's game level. Each victory raises the level by one, without a limit.
class LevelGameData {
public:
    /// Returns at least 1. A level above 1 is cached. Until then, each call reads the save record.
    int32_t CurrGameLevel();
    /// Saves the level. Does not update the board's locks.
    void SetCurrGameLevel(int32_t level);
    /// Raises the level by one and updates the board's locks.
    void NextGameLevel();

    /// The gold for a victory at the current level.
    int32_t LevelReward();
    /// Caches the row of this level in the reward table.
    void UpdateLevelReward(int32_t levelId);
    /// The number of the level file for the current level.
    int32_t LevelConfig();

    void Dispose() {}

private:
    int32_t currGameLevel_ = 1;
    Cfg::Row<Cfg::G::CLevelRewardCfg> levelRewardCfg_;
};

}  // namespace Game::Data
