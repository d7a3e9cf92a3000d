#include "core/log/LogRecord.h"

#include "base/DateTime.h"
#include "base/Format.h"
#include "engine/loop/Time.h"

std::string LogRecord(const LogMessage& message) {
    const std::string time = DateTime{Time::LocalTicks()}.ToString("yyyy-MM-dd HH:mm:ss,fff");
    return Format("{0} [{1}]: {2}\n{3}", time, Log::LevelName(message.level), message.text, message.stack);
}
