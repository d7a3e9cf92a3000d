#pragma once

#include <map>

#include "act/values/MixedValue.h"

namespace Qelt {

/// What an act's property is worked out from when it is read.
struct PropertySource {
    /// The key of an external property, or the formula of a dynamic one.
    std::string text;
    /// A type name of `MixedValue::FromString`.
    std::string ctype;

    bool operator==(const PropertySource&) const = default;
};

using StaticPropertyMap = std::map<std::string, MixedValue, std::less<>>;
using PropertySourceMap = std::map<std::string, PropertySource, std::less<>>;

/// The texts that the caller of an act set gives it, by key.
using ExternalArgs = std::map<std::string, std::string, std::less<>>;

}  // namespace Qelt
