#pragma once

#include <cstdint>
#include <string>

/// Formats durations for the player. The functions with `int64_t` use only the lower 32 bits of the seconds.
namespace Qelt::SCommon {

/// Returns "1:02:05" (hours, minutes and seconds). Omits whole days.
std::string Seconds2HMS(int64_t seconds);
/// Returns "2d 3h", or "3h 20m" below one day.
std::string Seconds2DH(int64_t seconds);
/// Returns "2d 3h 20m", or "3h 20m 5s" below one day.
std::string Seconds2DHM(int64_t seconds);
/// Returns the two largest units that are not zero, as rich text; an empty text below one second.
std::string FormatTimeString(float seconds);

}  // namespace Qelt::SCommon
