/*
 * Builds, matches and splits strings. Text such as "1=a|2=b" is cut into items and then into keys
 * and values; the integer version parses the keys of the string version's result, so both follow
 * the same rules for items. Apart from the counter for unique names, no state outlives a call.
 */
#include "core/toolbox/CommonText.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Pattern.h"
#include "base/Strings.h"
#include "base/Utf.h"

namespace Qelt::Common {
namespace {

// Starts again with each run, so names are unique only within one run. Access is not synchronised,
// so calls must not overlap on different threads.
int64_t sSeqNum = 100000;

void AddOnce(auto& map, const auto& key, std::string_view value) {
    if (!map.Add(key, std::string(value))) throw std::invalid_argument(Format("the key \"{0}\" occurs twice", key));
}

}  // namespace

std::string GetUniqueName(std::string_view prefix) { return Format("{0}_{1}", prefix, sSeqNum++); }

std::string Concat(std::span<const std::string> parts, std::string_view seperator) {
    return Strings::Join(parts, seperator);
}

std::vector<std::string> Scanf(std::string_view inputStr, std::string_view pattern) {
    const auto match = Pattern(pattern).Find(inputStr);
    if (!match) return {};
    // Group 0 is the whole match and is left out. A pattern without groups therefore gives an
    // empty list even if it matches.
    return std::vector<std::string>(match->groups.begin() + 1, match->groups.end());
}

std::string StringReplace(std::string_view source, std::string_view pattern, std::string_view rep) {
    return Pattern(pattern).ReplaceAll(source, rep);
}

bool IsStringIllegal(std::string_view str) { return std::ranges::any_of(Utf::ToUtf16(str), Utf::IsHighSurrogate); }

OrderedMap<std::string, std::string> SplitStringStringMap(std::string_view ssm, char sep, char kvSep, bool isTrim) {
    OrderedMap<std::string, std::string> map;
    for (const std::string_view piece : Strings::Split(ssm, sep)) {
        std::vector<std::string_view> parts = Strings::Split(piece, kvSep);
        // Trimming comes before the check for repeated keys, so " a" and "a" then clash.
        if (isTrim) std::ranges::transform(parts, parts.begin(), Strings::Trim);
        if (parts.size() >= 2) AddOnce(map, std::string(parts[0]), parts[1]);
    }
    return map;
}

OrderedMap<int, std::string> SplitIntStringMap(std::string_view ssm, char sep, char kvSep, bool isTrim) {
    OrderedMap<int, std::string> map;
    for (const auto& [key, value] : SplitStringStringMap(ssm, sep, kvSep, isTrim)) {
        const auto number = Strings::ParseNumber<int>(key);
        if (!number) throw std::invalid_argument(Format("the key \"{0}\" is not an integer", key));
        // Keys that differ as text can still be the same number, so repetition is checked again.
        AddOnce(map, *number, value);
    }
    return map;
}

std::string ConcatStringStringMap(const OrderedMap<std::string, std::string>& desc, char sep, char kvSep) {
    std::vector<std::string> pairs;
    for (const auto& [key, value] : desc) pairs.push_back(key + kvSep + value);
    return Strings::Join(pairs, {&sep, 1});
}

std::string GetIndentByLeven(int indentLevel, std::string_view indentBase) {
    std::string indent;
    for (int level = 0; level < indentLevel; ++level) indent += indentBase;
    return indent;
}

}  // namespace Qelt::Common
