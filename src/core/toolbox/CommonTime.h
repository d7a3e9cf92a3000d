#pragma once

#include "base/DateTime.h"

/// Helpers for clock times. A timestamp is in milliseconds since 1970-01-01 00:00 UTC.
namespace Qelt::Common {

inline constexpr int64_t UTC_1970_TICK = DateTime::kUnixEpochTicks;
inline constexpr DateTime UTC_1970{UTC_1970_TICK};

int64_t GetUtcTimestamp();
inline int64_t GetUtcTime() { return GetUtcTimestamp(); }

/// Returns the current timestamp plus the offset of the local time zone.
int64_t GetLocalTimestamp();

/// Returns the current UTC time as "yyyy-MM-dd HH:mm:ss.ffffff".
std::string GetFormatUTCTime();

/// Converts a timestamp to local time, with the offset that the time zone had on 1970-01-01. Throws std::logic_error if
/// the text is not a valid timestamp.
DateTime ConvertUnixTimeStampToDateTime(std::string_view strTimestamp);

/// Returns the result of `ConvertUnixTimeStampToDateTime` as "HH:mm:ss".
std::string ConvertUnixTimeStampToDateTimeString(std::string_view strTimestamp);

}  // namespace Qelt::Common
