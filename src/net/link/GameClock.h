#pragma once

#include <cstdint>

/// The clock for daily limits, cooldowns and the idle reward: the server's time or, in the offline game, the device's.
namespace GameClock {

/// True in the offline game, or if the server has sent its time. While this is false, `Now` returns a time in 1970.
bool IsSet();
/// Milliseconds since 1970: in UTC or, in the offline game, in the device's time zone.
int64_t Now();
/// Milliseconds from `stamp` until now, negative for a future `stamp`. Saturates instead of overflowing.
int64_t Since(int64_t stamp);
/// True if `stamp`, a time in the format of `Now`, is on today's date.
bool IsToday(int64_t stamp);

}  // namespace GameClock
