#pragma once

#include <cstdint>

namespace Game::Level {

/// The idle reward: gold that accumulates with time, also while the game is closed. The gold per hour depends on the
/// player's level. Requires the save record. Does not depend on the idle battle.
class FakeWarReward {
public:
    /// Reads the start time from the save record. If the time is missing or in the future, replaces it with the current
    /// time.
    void InitFakeWarReward();

    /// Seconds since the start time, at most six hours. Negative if the clock was set back.
    int64_t GetFakeWarTime();
    bool GetIsFull();
    /// Updates `goldCount` and `nowOutputGold`, also in the save record.
    void CalculateFakeWarReward();
    /// Pays the accumulated gold and restarts the accumulation. Returns false if there is no gold to pay. If the amount
    /// is negative because the clock was set back, only restarts the accumulation.
    bool GetReward();

    int32_t goldCount = 0;
    /// Gold per hour.
    int32_t nowOutputGold = 0;
    /// The start time, in milliseconds since 1970.
    int64_t fakeWarTime = 0;
    bool isFullReward = false;
};

}  // namespace Game::Level
