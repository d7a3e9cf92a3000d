#pragma once

#include <string_view>

#include "base/Format.h"

namespace Qelt::Chat {

/// The chat's way into the log, from any thread. Until the host switches it on, nothing passes, not even errors.
class Logger {
public:
    /// The change itself is always logged.
    static void SetInternalLogEnable(bool enable);
    static bool IsEnabled();

    /// The category is not shown.
    static void Log(const FormatArgument& value, std::string_view category = {});
    static void Log(std::string_view format, std::span<const FormatArgument> args);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);

    /// Never fires, in any build.
    static void Assert(bool /*condition*/, std::string_view /*message*/ = {}) {}
};

}  // namespace Qelt::Chat
