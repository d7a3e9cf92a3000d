#pragma once

#include "base/Log.h"

namespace Qelt {

class FBLoginLogger {
public:
    static inline bool enableLog = true;

    static void Log(std::string_view msg) {
        if (enableLog) ::Log::Info(msg);
    }
};

}  // namespace Qelt
