/*
 * Resets four caches to new objects, while `gmData_` and `serverData_` keep their contents.
 */
#include "game/save/GameData.h"

namespace Game::Data {

void GameData::ClearCache() {
    currencyData_ = {};
    formationData_ = {};
    heroData_ = {};
    levelData_ = {};
}

}  // namespace Game::Data
