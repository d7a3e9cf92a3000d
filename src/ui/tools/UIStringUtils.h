#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

/// Formats durations, dates and amounts for panels. Also contains the keys of stored settings.
class UIStringUtils {
public:
    static constexpr std::string_view Music_Pre_Key = "Music_Pre_Key";
    static constexpr std::string_view Sfx_Pre_Key = "Sfx_Pre_Key";
    static constexpr std::string_view Notification_Pre_Key = "Notification_Pre_Key";
    static constexpr std::string_view Vibrate_Pre_Key = "Vibrate_Pre_Key";
    static constexpr std::string_view Stone1_Tip_Key = "Stone1_Tip_Key";
    static constexpr std::string_view Stone2_Tip_Key = "Stone2_Tip_Key";
    static constexpr std::string_view Stone3_Tip_Key = "Stone3_Tip_Key";
    static constexpr std::string_view Stone4_Tip_Key = "Stone4_Tip_Key";
    static constexpr std::string_view Stone5_Tip_Key = "Stone5_Tip_Key";
    static constexpr std::string_view Stone6_Tip_Key = "Stone6_Tip_Key";

    /// The units of durations (second, minute, hour, day), then those of dates (day, month, year).
    static constexpr std::array<std::string_view, 7> timeDesc = {"秒", "分", "小时", "天", "日", "月", "年"};
    static constexpr std::pair<std::string_view, std::string_view> index2timeDesc[] = {
        {"hour", "时"}, {"min", "分"}, {"sec", "秒"}};
    static constexpr std::array<std::string_view, 3> ValueUnit = {"K", "m", "B"};

    /// Returns seconds, minutes, hours and days, each with the sign of `seconds`. The precisions of `FormatDescTime`
    /// and `FormatStdTime` are indices into this array.
    static std::array<double, 4> TimeTranslate(int64_t seconds);
    /// Returns "01:02:05", "02:05" with `isHideHour`, or "05" with `isHideMin`. Drops the hidden units and the days.
    static std::string SecondsToFormatTime(int seconds, bool isHideHour, bool isHideMin);
    static std::string MSToFormateTime(int64_t milliseconds, bool isHideHour, bool isHideMin);
    /// Returns a duration as text, such as "1.00小时2.00分". Contains the units from `precisionLow` up to, but not
    /// including, `precisionHigh`. If `isShort` is true, omits units with the value 0 at the end of the text.
    static std::string FormatDescTime(int64_t timestamp, int precisionHigh, int precisionLow, bool isShort);
    /// Returns a duration in seconds as hours and minutes. `precision` decides which zeros are omitted:
    ///
    ///     precision   1 h 2 min          2 min              0 min
    ///      2          "1.00:2.00"        "0.00:2.00"        "0.00:0.00"
    ///      1          "1.00:2.00"        "2.00"             "0.00"
    ///      0          "1.00:2.00"        "2.00"             ""
    ///     -1          "1.00:2.00:0.00"   "0.00:2.00:0.00"   "0.00:0.00:0.00"
    static std::string FormatStdTime(int64_t timeStamp, int precision);
    /// `timeStamp` counts steps of 100 ns since the start of the year 1. `dateDev` separates year, month and day.
    /// Without `dateDev`, each number is followed by its unit, as in "2024年05月06日". `detail` is the number of time
    /// values after the date: 0 for none, 1 for the hour, 2 for hour and minute, 3 for hour, minute and second.
    /// `dateTimeDev` separates date and time.
    static std::string FormatTimestamp(int64_t timeStamp, std::optional<std::string_view> dateDev, int detail,
                                       bool usedCN, bool notShowYear, std::string_view dateTimeDev);

    /// True if the text consists of digits, apart from surrounding white space.
    static bool IsInt(std::string_view text);
    /// Returns an amount such as "1.5K". Rounds after the unit is chosen, so "1000K" is possible.
    static std::string ExchangeValue(double amount, int precision);
    /// Like `ExchangeValue`, but truncates instead of rounding, and omits zeros at the end of the decimals.
    static std::string ExchangeValueTruncate(double amount, int precision);
    /// Truncates toward zero after `s` decimals.
    static double ToFixed(double d, int s);
};
