#pragma once

#include <string_view>

#include "base/Format.h"

namespace Qelt::Chat {

/// The log of the chat, which any thread may use. Writes nothing, not even errors, until `SetInternalLogEnable` enables
/// the log.
class Logger {
public:
    /// Also logs the new setting, even if the log is now disabled.
    static void SetInternalLogEnable(bool enable);
    static bool IsEnabled();

    /// `category` is ignored.
    static void Log(const FormatArgument& value, std::string_view category = {});
    static void Log(std::string_view format, std::span<const FormatArgument> args);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);

    static void Assert(bool /*condition*/, std::string_view /*message*/ = {}) {}
};

}  // namespace Qelt::Chat
