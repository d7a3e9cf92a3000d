/*
 * Derives the victory gold and the level file from the player's level, which is cached here and
 * written through to the save record. Readers inside the class go through `CurrGameLevel`, so they
 * also work before the level has been loaded.
 */
#include "game/progress/LevelGameData.h"

#include <algorithm>

#include "base/Saturate.h"
#include "battle/scene/GameConfig.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "game/save/GameData.h"

namespace Game::Data {
namespace {

constexpr int32_t kLastRewardRow = 500;
constexpr int32_t kRewardWithoutRow = 300;

}  // namespace

int32_t LevelGameData::CurrGameLevel() {
    // 1 doubles as the mark for "not loaded yet". A record with level 0 is raised to 1 below, so
    // the next call reads it again.
    if (currGameLevel_ == 1) currGameLevel_ = GameData::I().ServerData().GetCurrentLevel();
    return currGameLevel_ = std::max(currGameLevel_, 1);
}

void LevelGameData::SetCurrGameLevel(int32_t level) {
    currGameLevel_ = level;
    GameData::I().ServerData().UpdateCurrentLevelData(level);
}

void LevelGameData::NextGameLevel() {
    SetCurrGameLevel(Saturate::Add(CurrGameLevel(), 1));
    // The new level must be stored first, because the locks depend on it.
    GameData::I().FormationData().SyncFormationLock();
}

void LevelGameData::UpdateLevelReward(int32_t levelId) {
    if (!levelRewardCfg_ || levelRewardCfg_->Id() != levelId) levelRewardCfg_ = Cfg::C::CLevelRewardCfg::I(levelId);
}

int32_t LevelGameData::LevelReward() {
    const int32_t level = CurrGameLevel();
    UpdateLevelReward(level);
    if (levelRewardCfg_) return levelRewardCfg_->Reward();
    // Reached only if the level has no row of its own. Level 120 would then pay 300, and level 620
    // the reward of row 500.
    return level < kLastRewardRow ? kRewardWithoutRow : Cfg::C::CLevelRewardCfg::I(kLastRewardRow)->Reward();
}

int32_t LevelGameData::LevelConfig() { return Config::GameConfig::LoopedLevel(CurrGameLevel()); }

}  // namespace Game::Data
