/*
 * Passes the chat's messages on to the program's log while a shared switch is on, and drops them
 * otherwise.
 */
#include "chat/utils/Logger.h"

#include <atomic>

#include "base/Log.h"

namespace Qelt::Chat {
namespace {

// Atomic, because one thread may change the switch while others log.
std::atomic<bool> enableInternalLog = false;

}  // namespace

void Logger::SetInternalLogEnable(bool enable) {
    enableInternalLog = enable;
    ::Log::Info(enable ? "enable chat internal log" : "disable chat internal log");
}

bool Logger::IsEnabled() { return enableInternalLog; }

void Logger::Log(const FormatArgument& value, std::string_view /*category*/) {
    if (IsEnabled()) ::Log::Info(value.Text());
}

void Logger::Log(std::string_view format, std::span<const FormatArgument> args) {
    // The check comes before `FormatList`, so a disabled log does not spend time on formatting.
    if (IsEnabled()) ::Log::Info(FormatList(format, args));
}

void Logger::LogWarning(std::string_view message) {
    if (IsEnabled()) ::Log::Warning(message);
}

void Logger::LogError(std::string_view message) {
    if (IsEnabled()) ::Log::Error(message);
}

}  // namespace Qelt::Chat
