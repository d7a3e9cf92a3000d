#pragma once

#include "sdk/names/Names.h"

namespace Zorv {

/// The name service's part of the build configuration. "names_suffixes" and "names_addresses" are objects with one text
/// for each environment, such as {"gold": "example.com"}. What nobody configured is empty.
class NamesConfig {
public:
    /// What follows a service's name in its default host.
    static std::string Suffix(Names::Env env);
    /// The name server's base address; by default "https://name." and the suffix.
    static std::string Address(Names::Env env);
    /// The name under which the name server lists the chat-to-server service.
    static std::string ChatServerId();
};

}  // namespace Zorv
