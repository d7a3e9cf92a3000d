#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

/// Durations, dates and amounts as panels show them, and the names of the player's stored switches.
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

    /// Seconds, minutes, hours and days of a duration; then day, month and year of a date.
    static constexpr std::array<std::string_view, 7> timeDesc = {"秒", "分", "小时", "天", "日", "月", "年"};
    static constexpr std::pair<std::string_view, std::string_view> index2timeDesc[] = {
        {"hour", "时"}, {"min", "分"}, {"sec", "秒"}};
    static constexpr std::array<std::string_view, 3> ValueUnit = {"K", "m", "B"};

    /// Seconds, minutes, hours and days, each with the sign of the whole. The precisions of `FormatDescTime` and
    /// `FormatStdTime` are indices into this.
    static std::array<double, 4> TimeTranslate(int64_t seconds);
    /// "01:02:05"; "02:05" with `isHideHour`, else "05" with `isHideMin`. What is hidden is dropped, and so are days.
    static std::string SecondsToFormatTime(int seconds, bool isHideHour, bool isHideMin);
    static std::string MSToFormateTime(int64_t milliseconds, bool isHideHour, bool isHideMin);
    /// "1.00小时2.00分": the units from `precisionLow` to below `precisionHigh`. `isShort` drops zeros at the low end.
    static std::string FormatDescTime(int64_t timestamp, int precisionHigh, int precisionLow, bool isShort);
    /// "1.00:2.00": hours and minutes, without leading zeros above `precision`. With -1 all, and the seconds too.
    static std::string FormatStdTime(int64_t timeStamp, int precision);
    /// `timeStamp` counts steps of 100 ns from the year 1. Without `dateDev` the date has its units in words. `detail`
    /// is how many of hour, minute and second follow `dateTimeDev`.
    static std::string FormatTimestamp(int64_t timeStamp, std::optional<std::string_view> dateDev, int detail,
                                       bool usedCN, bool notShowYear, std::string_view dateTimeDev);

    /// Digits only, blanks around them aside.
    static bool IsInt(std::string_view text);
    /// "1.5K", rounded after the unit is chosen, so "1000K" can come of it.
    static std::string ExchangeValue(double amount, int precision);
    /// Never shows more than there is.
    static std::string ExchangeValueTruncate(double amount, int precision);
    /// Cuts toward zero after `s` decimals.
    static double ToFixed(double d, int s);
};
