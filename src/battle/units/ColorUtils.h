#pragma once

#include <optional>
#include <string_view>

#include "engine/maths/Color.h"

class ColorUtils {
public:
    /// Reads "RRGGBBAA", with or without a "#". A pair that the text is too short for is "FF"; one that is not
    /// hexadecimal gives nothing.
    static std::optional<Color> ColorFromRGBAString(std::string_view color);
};
