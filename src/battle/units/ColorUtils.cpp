/*
 * Decodes up to four hexadecimal byte pairs into a colour.
 */
#include "battle/units/ColorUtils.h"

#include "base/Strings.h"

std::optional<Color> ColorUtils::ColorFromRGBAString(std::string_view color) {
    constexpr size_t kChannels = 4;
    if (color.starts_with('#')) color.remove_prefix(1);
    // Dividing first drops an odd last digit: of five digits, 2 * min(2, 4) = 4 are decoded.
    std::optional<Bytes> channels = Strings::FromHex(color.substr(0, 2 * std::min(color.size() / 2, kChannels)));
    if (!channels) return std::nullopt;
    channels->resize(kChannels, 0xFF);
    return Color32{(*channels)[0], (*channels)[1], (*channels)[2], (*channels)[3]}.ToColor();
}
