#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

/// A calendar date and time in the years 1 to 9999, without a time zone.
struct DateTime {
    static constexpr int64_t kTicksPerMillisecond = 10'000;
    static constexpr int64_t kUnixEpochTicks = 621'355'968'000'000'000;

    /// Units of 100 nanoseconds since 0001-01-01 00:00.
    int64_t ticks = 0;

    /// Throws std::out_of_range if the result is outside the years 1 to 9999.
    static DateTime FromUnixMilliseconds(int64_t milliseconds);
    int64_t UnixMilliseconds() const { return (ticks - kUnixEpochTicks) / kTicksPerMillisecond; }

    /// Throws std::out_of_range if the result is outside the years 1 to 9999.
    DateTime AddMilliseconds(int64_t milliseconds) const;

    /// Converts from UTC to the device's time zone.
    DateTime ToLocal() const;

    /// Replaces the letters y, M, d, H, m, s and f in `pattern`. For example, "yyyy-MM-dd HH:mm:ss.fff" becomes
    /// "2024-03-07 09:05:01.250". "yy" is the year without its century, and "M" is the month without a leading zero.
    /// Keeps other characters.
    std::string ToString(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    auto operator<=>(const DateTime&) const = default;
};
