#pragma once

#include <cstdint>

/// The clock for daily limits, cooldowns and the idle reward. Uses the server's time or, if `MainConfig::isNoNet` is
/// set, the device's local time.
namespace GameClock {

/// True if the server has sent its time or `MainConfig::isNoNet` is set. Otherwise, `Now` returns a time in 1970.
bool IsSet();
/// Milliseconds since 1970, in UTC or, if `MainConfig::isNoNet` is set, in local time.
int64_t Now();
/// Milliseconds from `stamp` until now, negative for a future `stamp`. Saturates instead of overflowing.
int64_t Since(int64_t stamp);
/// True if `stamp` and `Now` are on the same date.
bool IsToday(int64_t stamp);

}  // namespace GameClock
