/*
 * Parses numbers and colours from text and filters lists of integers.
 */
#include "map/geometry/Numbers.h"

#include "base/Strings.h"

namespace Qelt::Map::Utils {

std::optional<float> ParseFloat(std::string_view text) { return Strings::ParseNumber<float>(text); }

std::optional<int> ParseInt(std::string_view text) { return Strings::ParseNumber<int>(text); }

Color32 ConvertToColor32(std::string_view list) {
    const auto channelAt = [&](size_t start) -> uint8_t {
        // `substr` throws if the start is past the end, so the start is limited for short text.
        // Trimming lets " F" count as 15.
        const std::string_view digits = Strings::Trim(list.substr(std::min(start, list.size()), 2));
        uint8_t channel = 0;
        const char* const end = digits.data() + digits.size();
        return std::from_chars(digits.data(), end, channel, 16).ptr == end ? channel : 0;
    };
    return {channelAt(0), channelAt(2), channelAt(4)};
}

std::vector<int> Substract(std::vector<int> a, std::span<const int> b) {
    // Removes every copy of a listed value and keeps the order of the rest.
    std::erase_if(a, [&](int value) { return std::ranges::find(b, value) != b.end(); });
    return a;
}

}  // namespace Qelt::Map::Utils
