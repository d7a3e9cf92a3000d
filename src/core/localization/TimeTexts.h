#pragma once

#include <cstdint>
#include <string>

/// Spans of time as the player sees them. The count of seconds is cut to 32 bits first.
namespace Qelt::SCommon {

/// "1:02:05". Whole days are left out.
std::string Seconds2HMS(int64_t seconds);
/// "2d 3h", and below a day "3h 20m".
std::string Seconds2DH(int64_t seconds);
/// "2d 3h 20m", and below a day "3h 20m 5s".
std::string Seconds2DHM(int64_t seconds);
/// The two largest units that are not zero, as rich text with small unit words; empty below one second.
std::string FormatTimeString(float seconds);

}  // namespace Qelt::SCommon
