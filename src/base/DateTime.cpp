/*
 * Does calendar arithmetic on ticks and leaves the split into year, month and day to the C
 * library. `UnixSeconds` bridges the two: it drops the fraction of a second, which `ToLocal` and
 * `ToString` take from the ticks again.
 */
#include "base/DateTime.h"

#include <ctime>
#include <optional>

#include "base/Format.h"

namespace {

constexpr int64_t kTicksPerSecond = 1000 * DateTime::kTicksPerMillisecond;
// The first tick after the year 9999.
constexpr int64_t kEndOfCalendarTicks = 3'155'378'976'000'000'000;

// Dividing before subtracting rounds down for times before 1970 too. Half a second before the
// epoch gives -1, where subtracting first would give 0.
time_t UnixSeconds(DateTime time) { return time.ticks / kTicksPerSecond - DateTime::kUnixEpochTicks / kTicksPerSecond; }

std::optional<int> CalendarField(const tm& calendar, char letter, size_t width) {
    switch (letter) {
        case 'y': return (calendar.tm_year + 1900) % (width <= 2 ? 100 : 10'000);
        case 'M': return calendar.tm_mon + 1;
        case 'd': return calendar.tm_mday;
        case 'H': return calendar.tm_hour;
        case 'm': return calendar.tm_min;
        case 's': return calendar.tm_sec;
        default: return std::nullopt;
    }
}

}  // namespace

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    return DateTime{kUnixEpochTicks}.AddMilliseconds(milliseconds);
}

DateTime DateTime::AddMilliseconds(int64_t milliseconds) const {
    // The limits are divided instead of multiplying the argument, which could overflow. With
    // 15,000 ticks, -1 is accepted and -2 is not.
    if (milliseconds < -ticks / kTicksPerMillisecond ||
        milliseconds > (kEndOfCalendarTicks - 1 - ticks) / kTicksPerMillisecond) {
        throw std::out_of_range("the time lies beyond the calendar");
    }
    return {ticks + milliseconds * kTicksPerMillisecond};
}

DateTime DateTime::ToLocal() const {
    const time_t seconds = UnixSeconds(*this);
    tm calendar{};
    localtime_r(&seconds, &calendar);
    // `tm_gmtoff` is the offset in seconds east of UTC at that moment, including daylight saving
    // time. At UTC+2 this adds 7,200 seconds.
    return {ticks + calendar.tm_gmtoff * kTicksPerSecond};
}

std::string DateTime::ToString(std::string_view pattern) const {
    const time_t seconds = UnixSeconds(*this);
    tm calendar{};
    gmtime_r(&seconds, &calendar);

    std::string text;
    while (!pattern.empty()) {
        // A run is one letter repeated, such as "yyyy", and its length sets the number of digits.
        const std::string_view run = pattern.substr(0, pattern.find_first_not_of(pattern.front()));
        pattern.remove_prefix(run.size());
        if (const auto field = CalendarField(calendar, run.front(), run.size())) {
            text += ToText(*field, Format("D{0}", run.size()));
        } else if (run.front() == 'f') {
            // The fraction has seven digits and is cut, not rounded: 2,500,000 ticks with "fff"
            // give "250". More than seven letters still give seven digits.
            text += ToText(ticks % kTicksPerSecond, "D7").substr(0, run.size());
        } else {
            text += run;
        }
    }
    return text;
}
