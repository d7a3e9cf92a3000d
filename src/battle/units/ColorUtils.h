#pragma once

#include <optional>
#include <string_view>

#include "engine/maths/Color.h"

class ColorUtils {
public:
    /// Parses "RRGGBBAA", with or without a "#". Missing pairs at the end count as "FF". Returns nothing if a pair is
    /// not hexadecimal.
    static std::optional<Color> ColorFromRGBAString(std::string_view color);
};
