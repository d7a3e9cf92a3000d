#pragma once

#include <cstdint>

namespace Game::Data {

/// What a won level has paid.
struct Victory {
    /// Pays gold, diamonds and army of the current level and goes on to the next, all within the call.
    static const Victory& Book();
    /// The victory that was booked last.
    static const Victory& Last();

    int32_t level = 0;
    int32_t gold = 0;
    int32_t diamonds = 0;
    /// 0 if the level gives none.
    int32_t armyId = 0;
    /// False if board and bag were full: the player is then told so in place of the card.
    bool armyFoundRoom = false;
};

}  // namespace Game::Data
