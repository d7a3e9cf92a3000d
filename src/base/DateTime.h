#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

/// A reading of a calendar and a clock, in the years 1 to 9999. It does not know of which time zone.
struct DateTime {
    static constexpr int64_t kTicksPerMillisecond = 10'000;
    static constexpr int64_t kUnixEpochTicks = 621'355'968'000'000'000;

    /// Steps of 100 nanoseconds since 0001-01-01 00:00.
    int64_t ticks = 0;

    /// Throws std::out_of_range beyond the calendar.
    static DateTime FromUnixMilliseconds(int64_t milliseconds);
    int64_t UnixMilliseconds() const { return (ticks - kUnixEpochTicks) / kTicksPerMillisecond; }

    /// Throws std::out_of_range beyond the calendar.
    DateTime AddMilliseconds(int64_t milliseconds) const;

    /// Takes this reading as UTC and gives what the device's clock shows at that moment.
    DateTime ToLocal() const;

    /// Runs of y, M, d, H, m, s and f (fractions of a second) become that many digits; other characters stay.
    std::string ToString(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    auto operator<=>(const DateTime&) const = default;
};
