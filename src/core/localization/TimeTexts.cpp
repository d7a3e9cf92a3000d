/*
 * Splits a number of seconds into days, hours, minutes and seconds and joins chosen parts into
 * text. The public functions share this one split and differ in which parts they keep. Two of them
 * show a fixed number of neighbouring units, zeros included, whereas the rich text version skips
 * zeros.
 */
#include "core/localization/TimeTexts.h"

#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"

namespace Qelt::SCommon {
namespace {

using Localization::LocalizationMgr;

/// Days, hours, minutes and seconds.
using Components = std::array<int, 4>;

constexpr std::string_view kUnitWords[] = {"LC_MENU_unit_time_day", "LC_MENU_unit_time_hour",
                                           "LC_MENU_unit_time_minute", "LC_MENU_unit_time_second"};
constexpr std::string_view kSmallUnitWords[] = {"LC_MENU_unit_time_day", "LC_MENU_time_hour", "LC_MENU_time_minute",
                                                "LC_MENU_time_second"};

Components ComponentsOf(int64_t seconds) {
    const auto count = static_cast<int32_t>(seconds);
    // 93784 seconds give 1, 2, 3 and 4: 93784 / 3600 = 26 and 26 % 24 = 2 hours, 93784 / 60 = 1563
    // and 1563 % 60 = 3 minutes.
    return {count / 86400, count / 3600 % 24, count / 60 % 60, count % 60};
}

std::string LeadingUnits(int64_t seconds, size_t unitCount) {
    const Components components = ComponentsOf(seconds);
    std::vector<std::string> pieces;
    // Starting at hours leaves three units, so `unitCount` must not exceed 3. Zeros stay: 3600
    // seconds with two units show 1 hour and 0 minutes.
    for (size_t unit = components.front() >= 1 ? 0 : 1; pieces.size() < unitCount; ++unit) {
        pieces.push_back(Format("{0}{1}", components[unit], LocalizationMgr::Get(kUnitWords[unit])));
    }
    return Strings::Join(pieces, " ");
}

}  // namespace

std::string Seconds2HMS(int64_t seconds) {
    const auto [days, hours, minutes, rest] = ComponentsOf(seconds);
    return Format("{0}:{1:00}:{2:00}", hours, minutes, rest);
}

std::string Seconds2DH(int64_t seconds) { return LeadingUnits(seconds, 2); }

std::string Seconds2DHM(int64_t seconds) { return LeadingUnits(seconds, 3); }

std::string FormatTimeString(float seconds) {
    // The negated comparison also catches NaN, which must not reach the integer conversion.
    if (!(seconds >= 1)) return "";
    // Compares as double, because a float cannot hold INT32_MAX exactly and would round it up
    // beyond the range of int32_t.
    const Components components = ComponentsOf(static_cast<int64_t>(std::min<double>(seconds, INT32_MAX)));
    std::vector<std::string> pieces;
    for (size_t unit = 0; unit < components.size() && pieces.size() < 2; ++unit) {
        if (components[unit] < 1) continue;
        pieces.push_back(
            Format("{0:D2}<size= 16>{1}</size>", components[unit], LocalizationMgr::Get(kSmallUnitWords[unit])));
    }
    return Strings::Join(pieces, "");
}

}  // namespace Qelt::SCommon
