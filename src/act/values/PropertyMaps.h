#pragma once

#include <map>

#include "act/values/MixedValue.h"

namespace Qelt {

/// The source of a property whose value is determined when an act reads the property.
struct PropertySource {
    /// The value without its first character: the key of an argument ("#key") or a formula ("@formula").
    std::string text;
    /// The name of a type, for `MixedValue::FromString`.
    std::string ctype;

    bool operator==(const PropertySource&) const = default;
};

using StaticPropertyMap = std::map<std::string, MixedValue, std::less<>>;
using PropertySourceMap = std::map<std::string, PropertySource, std::less<>>;

/// The arguments that a caller passes to an act set, by key.
using ExternalArgs = std::map<std::string, std::string, std::less<>>;

}  // namespace Qelt
