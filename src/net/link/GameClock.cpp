/*
 * Chooses between the device's local time and the server's time anew on each call, so a change of
 * `isNoNet` takes effect at once.
 */
#include "net/link/GameClock.h"

#include <chrono>

#include "base/Saturate.h"
#include "core/MainConfig.h"
#include "net/link/GameTime.h"

namespace {

bool UsesDeviceClock() { return MainConfig::I && MainConfig::I->isNoNet; }

// Rounds down, also before 1970: -1 ms belongs to day -1, not to day 0.
std::chrono::days DayOf(int64_t time) { return std::chrono::floor<std::chrono::days>(std::chrono::milliseconds(time)); }

}  // namespace

bool GameClock::IsSet() { return UsesDeviceClock() || GameTime::HasServerTime(); }

int64_t GameClock::Now() { return UsesDeviceClock() ? GameTime::LocalTime() : GameTime::Time(); }

int64_t GameClock::Since(int64_t stamp) { return Saturate::Subtract(Now(), stamp); }

bool GameClock::IsToday(int64_t stamp) { return DayOf(stamp) == DayOf(Now()); }
