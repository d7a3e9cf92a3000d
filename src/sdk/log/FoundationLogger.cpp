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

std::string FoundationLogger::WithoutAccessToken(std::string url) {
    constexpr std::string_view kKey = "access_token=";
    for (size_t key = url.find(kKey); key != url.npos; key = url.find(kKey, key + 1)) {
        const size_t value = key + kKey.size();
        url.replace(value, url.find('&', value) - value, kWithheld);
    }
    return url;
}

}  // namespace Zorv
