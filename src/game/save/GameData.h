#pragma once

#include "foundation/singletons/Ins.h"
#include "game/developer/GMGameData.h"
#include "game/save/ServerGameData.h"

namespace Game::Data {

/// The root through which the game reaches the player's state.
class GameData : public THelper::Ins<GameData> {
public:
    /// Lets the common panels reach the save record.
    GameData();

    ServerGameData& ServerData() { return serverData_; }
    GMGameData& GMData() { return gmData_; }

private:
    ServerGameData serverData_;
    GMGameData gmData_;
};

}  // namespace Game::Data
