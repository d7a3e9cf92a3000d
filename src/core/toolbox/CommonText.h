#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Enum.h"
#include "base/OrderedMap.h"

namespace Qelt::Common {

/// Returns the prefix, "_" and a counter that starts at 100000. All prefixes share the counter.
std::string GetUniqueName(std::string_view prefix);

std::string Concat(std::span<const std::string> parts, std::string_view seperator);

/// Returns the capture groups of the first match; nothing if there is no match. Throws if the pattern is malformed.
std::vector<std::string> Scanf(std::string_view inputStr, std::string_view pattern);
/// Replaces all matches of a regular expression. In `rep`, $1 is the first capture group. Throws if the pattern is
/// malformed.
std::string StringReplace(std::string_view source, std::string_view pattern, std::string_view rep);

/// True if the text contains a character outside the Basic Multilingual Plane, such as most emoji.
bool IsStringIllegal(std::string_view str);

/// Parses "a=1|b=2". Skips items without `kvSep`. If an item contains `kvSep` twice, ignores the text from the second
/// `kvSep` on. Throws std::invalid_argument if a key is repeated.
OrderedMap<std::string, std::string> SplitStringStringMap(std::string_view ssm, char sep = '|', char kvSep = '=',
                                                          bool isTrim = false);
/// Parses "1=a|2=b" like `SplitStringStringMap`. Also throws std::invalid_argument if a key is not an integer.
OrderedMap<int, std::string> SplitIntStringMap(std::string_view ssm, char sep = '|', char kvSep = '=',
                                               bool isTrim = false);
std::string ConcatStringStringMap(const OrderedMap<std::string, std::string>& desc, char sep, char kvSep = '=');

/// Accepts only the exact name of a member, not its number.
template <DescribedEnum T>
std::optional<T> EnumTryParse(std::string_view valueToParse) {
    return EnumByName<T>(valueToParse);
}

std::string GetIndentByLeven(int indentLevel = 0, std::string_view indentBase = "    ");

}  // namespace Qelt::Common
