#pragma once

#include <string>

namespace Qelt {

/// Device data for the client information.
class PlatformUtility {
public:
    // Always empty: Android does not have these identifiers.
    static std::string GetIDFA() { return ""; }
    static std::string GetIDFV() { return ""; }

    /// "wifi" for a local network, "wwan" for mobile data, or empty if there is no network.
    static std::string GetNetworkType();
};

}  // namespace Qelt
