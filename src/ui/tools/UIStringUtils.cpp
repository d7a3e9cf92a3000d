/*
 * Turns durations, dates and amounts into text for display, without keeping state. Durations and
 * times of day pass through `TimeTranslate`, whose array is indexed by `TimeUnit`, and the unit
 * words come from `timeDesc` by the same index. Amounts from 1000 up are first scaled by
 * `InLargestUnit` and then rounded or truncated.
 */
#include "ui/tools/UIStringUtils.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "base/Format.h"
#include "base/Strings.h"

namespace {

// The order matters: the first four values index the result of `TimeTranslate`, and all of them
// index `timeDesc`.
enum TimeUnit { Second, Minute, Hour, Day, DayOfMonth, Month, Year };

using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

constexpr double kUnitStep = 1000;
constexpr int kPlainDigits = 15;

/// Rounds to `kPlainDigits` significant digits, so that 1.1400000000000001 becomes "1.14".
std::string Plainly(double number) {
    std::array<char, 32> digits;
    const char* end = std::to_chars(digits.begin(), digits.end(), number, std::chars_format::general, kPlainDigits).ptr;
    std::from_chars(digits.data(), end, number);
    // Turns negative zero into plain zero, so that no "-0" is shown.
    return ToText(number == 0 ? 0 : number);
}

std::string WithDecimals(double number, int decimals) { return ToText(number, Format("N{0}", decimals)); }

/// Requires `amount` >= `kUnitStep`. Returns the amount in the largest unit that fits, and the unit.
std::pair<double, std::string_view> InLargestUnit(double amount) {
    size_t unit = 0;
    // 2500000 becomes 2.5 with "m". The bound on `unit` stops at the last entry, so 1e13 becomes
    // 10000 with "B".
    for (amount /= kUnitStep; amount >= kUnitStep && unit + 1 < UIStringUtils::ValueUnit.size(); ++unit)
        amount /= kUnitStep;
    return {amount, UIStringUtils::ValueUnit[unit]};
}

std::string DateText(std::chrono::year_month_day date, std::optional<std::string_view> divider, bool withYear) {
    const auto& words = UIStringUtils::timeDesc;
    const std::string year = Format("{0:D2}{1}", static_cast<int>(date.year()), divider.value_or(words[Year]));
    // With the divider "-", the result is "2024-05-06", or "05-06" without the year. Nothing
    // follows the day then.
    return Format("{0}{1:D2}{2}{3:D2}{4}", withYear ? year : "", static_cast<unsigned>(date.month()),
                  divider.value_or(words[Month]), static_cast<unsigned>(date.day()), divider ? "" : words[DayOfMonth]);
}

}  // namespace

std::array<double, 4> UIStringUtils::TimeTranslate(int64_t seconds) {
    // 93784 seconds give 4 seconds, 3 minutes, 2 hours and 1 day.
    return {static_cast<double>(seconds % 60), static_cast<double>(seconds % 3600 / 60),
            static_cast<double>(seconds % 86400 / 3600), static_cast<double>(seconds / 86400)};
}

std::string UIStringUtils::SecondsToFormatTime(int seconds, bool isHideHour, bool isHideMin) {
    const auto parts = TimeTranslate(seconds);
    // `isHideHour` takes precedence if both flags are set.
    if (isHideHour) return Format("{0:00}:{1:00}", parts[Minute], parts[Second]);
    if (isHideMin) return Format("{0:00}", parts[Second]);
    return Format("{0:00}:{1:00}:{2:00}", parts[Hour], parts[Minute], parts[Second]);
}

std::string UIStringUtils::MSToFormateTime(int64_t milliseconds, bool isHideHour, bool isHideMin) {
    return SecondsToFormatTime(static_cast<int>(milliseconds / 1000), isHideHour, isHideMin);
}

std::string UIStringUtils::FormatDescTime(int64_t timestamp, int precisionHigh, int precisionLow, bool isShort) {
    const auto parts = TimeTranslate(timestamp);
    std::string text;
    // Starts with the smallest unit and puts each larger one in front. With `isShort`, 3600
    // seconds give only the hour, but 3601 seconds keep the zero minutes between hour and second.
    // `precisionHigh` may be at most 4, because `at` throws beyond the array.
    for (int unit = precisionLow; unit < precisionHigh; ++unit) {
        const double value = parts.at(unit);
        if (!isShort || !text.empty() || value != 0) text = Format("{0:N2}{1}{2}", value, timeDesc[unit], text);
    }
    return text;
}

std::string UIStringUtils::FormatStdTime(int64_t timeStamp, int precision) {
    auto parts = TimeTranslate(timeStamp);
    parts[Hour] += parts[Day] * 24;
    if (precision == -1) return Format("{0:N2}:{1:N2}:{2:N2}", parts[Hour], parts[Minute], parts[Second]);
    std::vector<std::string> shown;
    // Starts as true so that a zero hour is not shown for lack of a predecessor. After an hour
    // other than zero, the minutes are shown even if they are zero.
    bool previousIsZero = true;
    for (const TimeUnit unit : {Hour, Minute}) {
        if (unit <= precision || !previousIsZero || parts[unit] != 0) shown.push_back(WithDecimals(parts[unit], 2));
        previousIsZero = parts[unit] == 0;
    }
    return Strings::Join(shown, ":");
}

std::string UIStringUtils::FormatTimestamp(int64_t timeStamp, std::optional<std::string_view> dateDev, int detail,
                                           bool usedCN, bool notShowYear, std::string_view dateTimeDev) {
    using namespace std::chrono;
    const Ticks elapsed(timeStamp);
    std::string text = DateText(sys_days(year(1) / January / 1) + floor<days>(elapsed), dateDev, !notShowYear);
    if (detail == 0) return text;
    text += dateTimeDev;
    const auto parts = TimeTranslate(floor<seconds>(elapsed).count());
    // Counts down from the hour: a `detail` of 2 visits hour and minute. A `detail` above 3 makes
    // `at` throw.
    for (int unit = Hour; unit > Hour - detail; --unit) {
        if (!usedCN && unit != Hour) text += " : ";
        text += Plainly(parts.at(unit));
        if (usedCN) text += timeDesc[unit];
    }
    return text;
}

bool UIStringUtils::IsInt(std::string_view text) {
    text = Strings::Trim(text);
    return !text.empty() && text.find_first_not_of("0123456789") == text.npos;
}

std::string UIStringUtils::ExchangeValue(double amount, int precision) {
    if (amount < kUnitStep) return IsInt(Plainly(amount)) ? Plainly(amount) : WithDecimals(amount, precision);
    const auto [count, unit] = InLargestUnit(amount);
    const double whole = std::floor(count);
    // With one decimal this is 0.05, so 1.04 becomes "1K" and 1.96 becomes "2K" instead of "1.0K"
    // and "2.0K".
    const double halfOfLastDecimal = 0.5 / std::pow(10, precision);
    if (count - whole < halfOfLastDecimal) return Plainly(whole).append(unit);
    if (count - whole >= 1 - halfOfLastDecimal) return Plainly(whole + 1).append(unit);
    return WithDecimals(count, precision).append(unit);
}

std::string UIStringUtils::ExchangeValueTruncate(double amount, int precision) {
    // A whole number with a tiny floating-point error, such as 2.9999999999999996, is shown as
    // "3". Truncating it first would give 2.9.
    if (amount < kUnitStep) return Plainly(IsInt(Plainly(amount)) ? amount : ToFixed(amount, precision));
    const auto [count, unit] = InLargestUnit(amount);
    return Plainly(ToFixed(count, precision)).append(unit);
}

double UIStringUtils::ToFixed(double d, int s) {
    const double scale = std::pow(10, s);
    const double whole = std::trunc(d);
    // Scales only the fraction, so a large whole part loses no precision. With two decimals,
    // -1.239 becomes -1.23.
    return whole + std::trunc(scale * (d - whole)) / scale;
}
