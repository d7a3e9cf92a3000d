#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Enum.h"
#include "base/OrderedMap.h"

/// The framework's toolbox, one header to a theme. This one: texts, and maps written as texts.
namespace Qelt::Common {

/// The prefix, "_" and a number that all prefixes share, counting from 100000.
std::string GetUniqueName(std::string_view prefix);

std::string Concat(std::span<const std::string> parts, std::string_view seperator);

/// The capture groups of the first match; none without a match. A malformed pattern throws.
std::vector<std::string> Scanf(std::string_view inputStr, std::string_view pattern);
/// A malformed pattern throws.
std::string StringReplace(std::string_view source, std::string_view pattern, std::string_view rep);

/// Whether the text holds a character outside the Basic Multilingual Plane, as most emoji are.
bool IsStringIllegal(std::string_view str);

/// Reads "a=1|b=2". A piece without `kvSep` is skipped, and what follows a second one is ignored. Throws
/// std::invalid_argument at a repeated key.
OrderedMap<std::string, std::string> SplitStringStringMap(std::string_view ssm, char sep = '|', char kvSep = '=',
                                                          bool isTrim = false);
/// Reads "1=a|2=b" as `SplitStringStringMap` does. Throws std::invalid_argument at a key that is repeated or no
/// integer.
OrderedMap<int, std::string> SplitIntStringMap(std::string_view ssm, char sep = '|', char kvSep = '=',
                                               bool isTrim = false);
std::string ConcatStringStringMap(const OrderedMap<std::string, std::string>& desc, char sep, char kvSep = '=');

/// Only a member's exact name counts, never its number.
template <DescribedEnum T>
std::optional<T> EnumTryParse(std::string_view valueToParse) {
    return EnumByName<T>(valueToParse);
}

std::string GetIndentByLeven(int indentLevel = 0, std::string_view indentBase = "    ");

}  // namespace Qelt::Common
