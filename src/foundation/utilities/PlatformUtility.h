#pragma once

#include <string>

namespace Qelt {

/// What client information says about the device.
class PlatformUtility {
public:
    /// Empty: Android has no such identifier.
    static std::string GetIDFA() { return ""; }
    /// Empty: Android has no such identifier.
    static std::string GetIDFV() { return ""; }

    /// "wifi" through a local network, "wwan" through carrier data, empty without either.
    static std::string GetNetworkType();
};

}  // namespace Qelt
