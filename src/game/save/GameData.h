#pragma once

#include "foundation/singletons/Ins.h"
#include "game/armies/FormationGameData.h"
#include "game/armies/HeroGameData.h"
#include "game/developer/GMGameData.h"
#include "game/progress/CurrencyGameData.h"
#include "game/progress/LevelGameData.h"
#include "game/save/ServerGameData.h"

namespace Game::Data {

/// The player's state. `ServerData` owns the save record. Most other objects cache values of the record, and write
/// changed values back. Main thread only.
class GameData : public THelper::Ins<GameData> {
public:
    /// Clears the cached values, but not the save record.
    void ClearCache();

    CurrencyGameData& CurrencyData() { return currencyData_; }
    FormationGameData& FormationData() { return formationData_; }
    GMGameData& GMData() { return gmData_; }
    HeroGameData& HeroData() { return heroData_; }
    LevelGameData& LevelData() { return levelData_; }
    ServerGameData& ServerData() { return serverData_; }

private:
    CurrencyGameData currencyData_;
    FormationGameData formationData_;
    GMGameData gmData_;
    HeroGameData heroData_;
    LevelGameData levelData_;
    ServerGameData serverData_;
};

}  // namespace Game::Data
