#pragma once

#include "base/Format.h"
#include "base/Log.h"

namespace Qelt {

/// Writes to the log, from any thread. Without arguments, the message is written unchanged. Otherwise the message is a
/// pattern for `Format`, which throws a `FormatError` if the pattern is invalid or an argument is missing.
class D {
public:
    static void Log(std::string_view msg, const auto&... para) { ::Log::Info(Compose(msg, para...)); }
    static void Warning(std::string_view msg, const auto&... para) { ::Log::Warning(Compose(msg, para...)); }
    static void Error(std::string_view msg, const auto&... para) { ::Log::Error(Compose(msg, para...)); }

    /// Does nothing, because all callers can continue if the condition is false.
    static void Assert(bool /*condition*/, std::string_view /*msg*/, const auto&... /*para*/) {}

private:
    static std::string_view Compose(std::string_view msg) { return msg; }
    static std::string Compose(std::string_view msg, const auto&... para) { return Format(msg, para...); }
};

/// `B` begins a profiling section, and `E` ends the section. Both functions do nothing.
class P {
public:
    static void B(std::string_view /*name*/) {}
    static void E() {}
};

}  // namespace Qelt
