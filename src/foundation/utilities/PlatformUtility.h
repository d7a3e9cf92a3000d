#pragma once

#include <string>

namespace Qelt {

/// Data about the device that the client sends to the server at the login.
class PlatformUtility {
public:
    // Always empty: Android does not have these identifiers.
    static std::string GetIDFA() { return ""; }
    static std::string GetIDFV() { return ""; }

    /// "wifi" for a local network, "wwan" for mobile data, or empty if there is no network.
    static std::string GetNetworkType();
};

}  // namespace Qelt
