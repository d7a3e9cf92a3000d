#include "game/save/GameData.h"

#include "ui/panels/GameHooks.h"

namespace Game::Data {

GameData::GameData() {
    UI::GameHooks::Get().saveRecord = {
        .watchAdsCount = [] { return I().ServerData().GetWatchAdsCount(); },
        .lastWatchAdsTimeStamp = [] { return I().ServerData().GetLastWatchAdsTimeStamp(); },
        .updateWatchAdsCount = Bind(&serverData_, &ServerGameData::UpdateWatchAdsCount),
    };
}

void GameData::ForgetPlayer() {
    currencyData_ = {};
    formationData_ = {};
    heroData_ = {};
    levelData_ = {};
}

}  // namespace Game::Data
