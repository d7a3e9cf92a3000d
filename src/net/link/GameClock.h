#pragma once

#include <cstdint>

/// The clock of daily limits, cooldowns and the idle reward: the server's, or the device's when there is no network.
namespace GameClock {

/// False while the server has not told its time; `Now` then stands in 1970.
bool IsSet();
/// Milliseconds since 1970.
int64_t Now();
/// Milliseconds from `stamp` until now; negative for one that lies ahead. Saturates.
int64_t Since(int64_t stamp);
/// By the calendar of UTC.
bool IsToday(int64_t stamp);

}  // namespace GameClock
