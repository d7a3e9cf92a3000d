#pragma once

#include "sdk/names/Names.h"

namespace Zorv {

/// The settings of the name service in the build configuration. "names_suffixes" and "names_addresses" are objects with
/// a text for each environment, such as {"gold": "example.com"}.
class NamesConfig {
public:
    /// The domain of the services' default hosts; empty if none is configured.
    static std::string Suffix(Names::Env env);
    /// Returns the name server's URL. If no URL is configured, returns "https://name." + `Suffix(env)`. If the suffix
    /// is empty too, returns an empty text.
    static std::string Address(Names::Env env);
    /// The name under which the name server lists the chat server.
    static std::string ChatServerId();
};

}  // namespace Zorv
