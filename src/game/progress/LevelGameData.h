#pragma once

#include <cstdint>

#include "foundation/config/Row.h"

namespace Cfg::G {
struct CLevelRewardCfg;
}

namespace Game::Data {

/// The level that the player has reached: one more for each victory, without end.
class LevelGameData {
public:
    /// At least 1. While it is 1, the save record is asked.
    int32_t CurrGameLevel();
    /// Stores the level, and leaves the board's locks as they are.
    void SetCurrGameLevel(int32_t level);
    /// One level on, which may unlock cells of the board.
    void NextGameLevel();

    /// The gold that the current level pays.
    int32_t LevelReward();
    /// Keeps that level's row of the reward table at hand.
    void UpdateLevelReward(int32_t levelId);
    /// The number of the current level's file.
    int32_t LevelConfig();

    void Dispose() {}

private:
    int32_t currGameLevel_ = 1;
    Cfg::Row<Cfg::G::CLevelRewardCfg> levelRewardCfg_;
};

}  // namespace Game::Data
