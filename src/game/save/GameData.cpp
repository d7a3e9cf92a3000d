#include "game/save/GameData.h"

namespace Game::Data {

void GameData::ForgetPlayer() {
    currencyData_ = {};
    formationData_ = {};
    heroData_ = {};
    levelData_ = {};
}

}  // namespace Game::Data
