#include "sdk/log/FoundationLogger.h"

#include "base/Log.h"
#include "sdk/device/Foundation.h"
#include "sdk/log/ZorvLogManager.h"

namespace Zorv {

void FoundationLogger::Log(const std::string& msg) {
    if (!Foundation::DebugLogEnable("Foundation")) return;
    const std::string line = "Foundation : " + msg;
    ::Log::Info(line);
    ZorvLogManager::Log(line);
}

}  // namespace Zorv
