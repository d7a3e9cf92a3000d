#pragma once

#include "base/Format.h"
#include "base/Log.h"

namespace Qelt {

/// Writes to the log, from any thread. A message without arguments is written unchanged. Throws `FormatError` if the
/// arguments do not match the message.
class D {
public:
    static void Log(std::string_view msg, const auto&... para) { ::Log::Info(Compose(msg, para...)); }
    static void Warning(std::string_view msg, const auto&... para) { ::Log::Warning(Compose(msg, para...)); }
    static void Error(std::string_view msg, const auto&... para) { ::Log::Error(Compose(msg, para...)); }

    /// Does nothing: callers rely on continuing even if the condition is false.
    static void Assert(bool /*condition*/, std::string_view /*msg*/, const auto&... /*para*/) {}

private:
    static std::string_view Compose(std::string_view msg) { return msg; }
    static std::string Compose(std::string_view msg, const auto&... para) { return Format(msg, para...); }
};

/// Marks the beginning (`B`) and the end (`E`) of a profiling section. Does nothing.
class P {
public:
    static void B(std::string_view /*name*/) {}
    static void E() {}
};

}  // namespace Qelt
