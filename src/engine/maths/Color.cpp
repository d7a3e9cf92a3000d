/*
 * Converts colours from and to text. Names are looked up in a table of hexadecimal digits, so they
 * and "#" notations go through the same digit parser, which yields a `Color` by way of `Color32`.
 */
#include "engine/maths/Color.h"

#include <strings.h>

#include <array>
#include <charconv>
#include <cstdio>

namespace {

struct NamedColor {
    std::string_view name;
    std::string_view digits;
};

constexpr NamedColor kNamedColors[] = {
    {"aqua", "00FFFF"},    {"black", "000000"},  {"blue", "0000FF"},   {"brown", "A52A2A"}, {"cyan", "00FFFF"},
    {"fuchsia", "FF00FF"}, {"gray", "808080"},   {"green", "008000"},  {"grey", "808080"},  {"lime", "00FF00"},
    {"magenta", "FF00FF"}, {"maroon", "800000"}, {"navy", "000080"},   {"olive", "808000"}, {"orange", "FFA500"},
    {"purple", "800080"},  {"red", "FF0000"},    {"silver", "C0C0C0"}, {"teal", "008080"},  {"white", "FFFFFF"},
    {"yellow", "FFFF00"}};

std::optional<Color> ParseDigits(std::string_view digits) {
    // Up to four digits are read as one per channel, otherwise two. Five digits, for example, then
    // match neither three nor four channels and are refused.
    const std::size_t width = digits.size() <= 4 ? 1 : 2;
    if (digits.size() != 3 * width && digits.size() != 4 * width) return std::nullopt;

    std::array<std::uint8_t, 4> channels{0, 0, 0, 255};
    for (std::size_t index = 0; index < digits.size() / width; ++index) {
        const char* first = digits.data() + index * width;
        // The end pointer must be reached, or a pair such as "1G" would pass as 1.
        if (std::from_chars(first, first + width, channels[index], 16).ptr != first + width) return std::nullopt;
        // Repeats the digit: "8" becomes 0x88 and "F" becomes 0xFF, so the short form reaches the
        // full range.
        if (width == 1) channels[index] *= 0x11;
    }
    return Color32{channels[0], channels[1], channels[2], channels[3]}.ToColor();
}

}  // namespace

std::optional<Color> Color::Parse(std::string_view text) {
    if (text.starts_with('#')) return ParseDigits(text.substr(1));
    for (const auto& [name, digits] : kNamedColors) {
        // Equal lengths are checked first, which rules out prefixes and keeps the comparison
        // within `text`, which need not end with a null character.
        if (name.size() == text.size() && strncasecmp(name.data(), text.data(), name.size()) == 0)
            return ParseDigits(digits);
    }
    return std::nullopt;
}

std::string Color32::ToHex() const {
    // Eight digits and the terminating null character.
    char digits[9];
    std::snprintf(digits, sizeof digits, "%02X%02X%02X%02X", r, g, b, a);
    return digits;
}
