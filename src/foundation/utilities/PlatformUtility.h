#pragma once

#include <string>

namespace Qelt {

/// What client information says about the device.
class PlatformUtility {
public:
    /// Both are empty: Android has no such identifiers.
    static std::string GetIDFA() { return ""; }
    static std::string GetIDFV() { return ""; }

    /// "wifi" through a local network, "wwan" through carrier data, empty without either.
    static std::string GetNetworkType();
};

}  // namespace Qelt
