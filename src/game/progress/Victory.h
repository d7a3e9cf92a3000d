#pragma once

#include <cstdint>

namespace Game::Data {

/// The rewards of a won level.
struct Victory {
    /// Pays gold, diamonds and army of the current level, and raises the player's level.
    static const Victory& Book();
    /// The result of the last `Book`.
    static const Victory& Last();

    int32_t level = 0;
    int32_t gold = 0;
    int32_t diamonds = 0;
    /// 0 if the level has no army as a reward.
    int32_t armyId = 0;
    /// False if board and bag were full. The home screen then shows a toast instead of the card.
    bool armyFoundRoom = false;
};

}  // namespace Game::Data
