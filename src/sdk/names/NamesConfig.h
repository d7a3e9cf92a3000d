#pragma once

#include "sdk/names/Names.h"

namespace Zorv {

/// The settings of the name service in the build configuration. "names_suffixes" and "names_addresses" are objects with
/// a text for each environment, such as {"gold": "example.com"}. Missing values are empty.
class NamesConfig {
public:
    /// The domain of the services' default hosts.
    static std::string Suffix(Names::Env env);
    /// The name server's URL. Default: "https://name." and the suffix.
    static std::string Address(Names::Env env);
    /// The name under which the name server lists the chat server.
    static std::string ChatServerId();
};

}  // namespace Zorv
