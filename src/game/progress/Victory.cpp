#include "game/progress/Victory.h"

#include <algorithm>

#include "base/Immortal.h"
#include "battle/levels/GameLevel.h"
#include "game/save/GameData.h"

namespace Game::Data {
namespace {

Immortal<Victory> gLastVictory;

}  // namespace

const Victory& Victory::GrantRewards() {
    GameData& game = GameData::I();
    const int32_t level = game.LevelData().CurrGameLevel();
    const int32_t armyId = GameLevel::GetLevelRewardArmy(level);
    Victory victory{.level = level,
                    .gold = game.LevelData().LevelReward(),
                    .diamonds = std::max(GameLevel::GetLevelRewardGem(level), 0),
                    .armyId = HeroGameData::IsPlayersArmy(armyId) ? armyId : 0};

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
    return *gLastVictory = victory;
}

const Victory& Victory::Last() { return *gLastVictory; }

}  // namespace Game::Data
