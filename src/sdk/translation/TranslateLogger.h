#pragma once

#include <string_view>

#include "base/Log.h"

namespace Qelt {

/// The translation's lines, which show what players wrote. They reach the log only while `enableLog` is on.
class TranslateLogger {
public:
    static inline bool enableLog = false;

    static void Log(std::string_view msg) {
        if (enableLog) ::Log::Info(msg);
    }
};

}  // namespace Qelt
