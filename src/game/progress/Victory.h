#pragma once

#include <cstdint>

namespace Game::Data {

/// The rewards of a won level.
struct Victory {
    /// Pays gold, diamonds and army of the current level, and raises the player's level.
    static const Victory& GrantRewards();
    /// The result of the last `GrantRewards`.
    static const Victory& Last();
    /// True if a victory in the current level would win an army for which board and bag have no room.
    static bool LacksRoomForArmy();

    int32_t level = 0;
    int32_t gold = 0;
    int32_t diamonds = 0;
    /// 0 if the level has no army as a reward.
    int32_t armyId = 0;
    /// Whether the army was placed. If board and bag were full, the home screen shows a toast instead of the army's
    /// card.
    bool isArmyPlaced = false;
};

}  // namespace Game::Data
