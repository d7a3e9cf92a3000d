#pragma once

#include "sdk/bridges/ServiceLibrary.h"

namespace Zorv {

/// The settings and the service addresses of the `ServiceLibrary`.
class Services {
public:
    using Text = ServiceLibrary::Text;

    static constexpr const char* DllName = ServiceLibrary::kName;

    static bool Init(const Text& env, const Text& dataCenter, const Text& ilvoURL, const Text& serviceList,
                     const Text& scopes, const Text& clientId, const Text& deviceId);
    static std::string GetServiceAddress(const Text& serviceName);
    static void SetGameServerId(const Text& gameServerId);
    static void SetLogLevel(int32_t level);
};

}  // namespace Zorv
