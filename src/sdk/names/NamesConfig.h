#pragma once

#include "sdk/names/Names.h"

namespace Zorv {

/// The settings of the name service in the build configuration. "names_suffixes" and "names_addresses" are objects with
/// a text for each environment, such as {"gold": "example.com"}.
class NamesConfig {
public:
    /// The domain of the services' default hosts; empty if none is configured.
    static std::string Suffix(Names::Env env);
    /// The name server's URL. If none is configured, returns "https://name." and the suffix, or an empty text without a
    /// suffix.
    static std::string Address(Names::Env env);
    /// The name under which the name server lists the chat server.
    static std::string ChatServerId();
};

}  // namespace Zorv
