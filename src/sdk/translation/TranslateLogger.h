#pragma once

#include <string_view>

#include "base/Log.h"

namespace Qelt {

/// The log of translations, written only if `enableLog` is on, because it contains texts of players.
class TranslateLogger {
public:
    static inline bool enableLog = false;

    static void Log(std::string_view msg) {
        if (enableLog) ::Log::Info(msg);
    }
};

}  // namespace Qelt
