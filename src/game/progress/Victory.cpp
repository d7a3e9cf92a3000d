/*
 * Turns a won level into rewards: collects them for the current level, pays the currency, raises
 * the level and then places the army if there is room. The result is kept in one shared `Victory`,
 * which `Last` hands out. `LacksRoomForArmy` asks about the room before the level is raised, so it
 * has to count in the cells that the victory itself would unlock.
 */
#include "game/progress/Victory.h"

#include <algorithm>

#include "base/Immortal.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "battle/levels/GameLevel.h"
#include "game/save/GameData.h"

namespace Game::Data {
namespace {

Immortal<Victory> gLastVictory;

/// Returns 0 if the level has no army as a reward.
int32_t RewardArmyOf(int32_t level) {
    const int32_t armyId = GameLevel::GetLevelRewardArmy(level);
    return HeroGameData::IsPlayersArmy(armyId) ? armyId : 0;
}

}  // namespace

const Victory& Victory::GrantRewards() {
    GameData& game = GameData::I();
    const int32_t level = game.LevelData().CurrGameLevel();
    // The rewards must be read before `NextGameLevel`, because `LevelReward` goes by the current
    // level. `max` turns a negative gem count into 0, so that a victory cannot take diamonds away.
    Victory victory{.level = level,
                    .gold = game.LevelData().LevelReward(),
                    .diamonds = std::max(GameLevel::GetLevelRewardGem(level), 0),
                    .armyId = RewardArmyOf(level)};

    game.CurrencyData().levelGold = victory.gold;
    game.CurrencyData().levelDiamond = victory.diamonds;
    game.CurrencyData().OnSyncCurrencyData(victory.gold, victory.diamonds);
    game.LevelData().NextGameLevel();

    // Must be checked after `NextGameLevel`, which may unlock a cell for the new army.
    victory.isArmyPlaced = victory.armyId != 0 && game.FormationData().FreePlaces() > 0;
    if (victory.isArmyPlaced) {
        game.FormationData().CreatMatrixByEmpty(victory.armyId);
        game.HeroData().UpdateSoliderOwer(victory.armyId, true);
    }
    // Overwrites the shared object, so a reference from an earlier call shows the new values too.
    return *gLastVictory = victory;
}

const Victory& Victory::Last() { return *gLastVictory; }

bool Victory::LacksRoomForArmy() {
    const FormationGameData& armies = GameData::I().FormationData();
    const int32_t level = GameData::I().LevelData().CurrGameLevel();
    const auto isUnlockedByVictory = [level](const FormationGameData::Cell& cell) {
        // A victory at level 9 raises the player to level 10, so an empty cell with
        // `nextUnlockLevel` 10 opens just in time for the army.
        return cell->armyId == 0 && cell->nextUnlockLevel - 1 == level;
    };
    return RewardArmyOf(level) != 0 && armies.FreePlaces() == 0 &&
           std::ranges::none_of(armies.GetFormation(), isUnlockedByVictory);
}

}  // namespace Game::Data
