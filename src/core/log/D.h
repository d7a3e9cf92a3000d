#pragma once

#include "base/Format.h"
#include "base/Log.h"

namespace Qelt {

/// The framework's way to the log, from any thread. A message without arguments is written as it stands; one with
/// arguments is formatted, and throws `FormatError` if they do not fit.
class D {
public:
    static void Log(std::string_view msg, const auto&... para) { ::Log::Info(Compose(msg, para...)); }
    static void Warning(std::string_view msg, const auto&... para) { ::Log::Warning(Compose(msg, para...)); }
    static void Error(std::string_view msg, const auto&... para) { ::Log::Error(Compose(msg, para...)); }

    /// Marks an expectation for the reader. It tests nothing: callers rely on going on whatever the condition is.
    static void Assert(bool /*condition*/, std::string_view /*msg*/, const auto&... /*para*/) {}

private:
    static std::string_view Compose(std::string_view msg) { return msg; }
    static std::string Compose(std::string_view msg, const auto&... para) { return Format(msg, para...); }
};

/// Marks for the begin and the end of a profiling section. They cost nothing and record nothing.
class P {
public:
    static void B(std::string_view /*name*/) {}
    static void E() {}
};

}  // namespace Qelt
