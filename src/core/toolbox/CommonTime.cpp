/*
 * Reads the current time and converts timestamps to local or formatted times, counting from 1970.
 */
#include "core/toolbox/CommonTime.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "engine/loop/Time.h"

namespace Qelt::Common {

int64_t GetUtcTimestamp() { return Time::UtcMilliseconds(); }

int64_t GetLocalTimestamp() { return DateTime{Time::LocalTicks()}.UnixMilliseconds(); }

std::string GetFormatUTCTime() {
    // A tick is 100 nanoseconds, so the division turns the time since 1970 into ticks.
    const DateTime now{UTC_1970_TICK + Time::CurrentClock().SinceEpoch() / std::chrono::nanoseconds(100)};
    return now.ToString("yyyy-MM-dd HH:mm:ss.ffffff");
}

DateTime ConvertUnixTimeStampToDateTime(std::string_view strTimestamp) {
    const auto milliseconds = Strings::ParseNumber<int64_t>(strTimestamp);
    if (!milliseconds) throw std::invalid_argument(Format("\"{0}\" is not a timestamp", strTimestamp));
    // The epoch becomes local before the milliseconds are added: where the offset was +8 hours in
    // 1970, "3600000" gives 09:00.
    return UTC_1970.ToLocal().AddMilliseconds(*milliseconds);
}

std::string ConvertUnixTimeStampToDateTimeString(std::string_view strTimestamp) {
    return ConvertUnixTimeStampToDateTime(strTimestamp).ToString("HH:mm:ss");
}

}  // namespace Qelt::Common
