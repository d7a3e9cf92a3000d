#pragma once

#include <cstdint>

namespace Game::Level {

/// The gold that piles up with time, also while the game is closed, at an hourly rate that rises with the level. It
/// needs the save record, but not the idle battle.
class FakeWarReward {
public:
    /// Takes the start of the accrual from the record; a record without one starts now.
    void InitFakeWarReward();

    /// Whole seconds of accrual, at most six hours; negative after the clock was set back.
    int64_t GetFakeWarTime();
    bool GetIsFull();
    /// Brings `goldCount` and `nowOutputGold` up to date, here and in the record.
    void CalculateFakeWarReward();
    /// Pays what has piled up by now and starts anew; false if nothing was paid. A negative amount takes nothing, but
    /// starts anew as well.
    bool GetReward();

    int32_t goldCount = 0;
    /// Gold an hour.
    int32_t nowOutputGold = 0;
    /// The start of the accrual, in milliseconds since 1970.
    int64_t fakeWarTime = 0;
    bool isFullReward = false;
};

}  // namespace Game::Level
