#pragma once

#include "base/DateTime.h"

/// Clock times. A timestamp counts milliseconds since 1970-01-01 00:00 UTC.
namespace Qelt::Common {

inline constexpr int64_t UTC_1970_TICK = DateTime::kUnixEpochTicks;
inline constexpr DateTime UTC_1970{UTC_1970_TICK};

int64_t GetUtcTimestamp();
inline int64_t GetUtcTime() { return GetUtcTimestamp(); }

/// The local wall clock read as if it were UTC.
int64_t GetLocalTimestamp();

/// "yyyy-MM-dd HH:mm:ss.ffffff".
std::string GetFormatUTCTime();

/// Local time, by the offset that the zone had on 1970-01-01. Throws std::logic_error for a text that is no timestamp.
DateTime ConvertUnixTimeStampToDateTime(std::string_view strTimestamp);

/// What `ConvertUnixTimeStampToDateTime` gives, as "HH:mm:ss".
std::string ConvertUnixTimeStampToDateTimeString(std::string_view strTimestamp);

}  // namespace Qelt::Common
