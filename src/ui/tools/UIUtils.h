#pragma once

#include <string_view>

class Text;

class UIUtils {
public:
    /// The whole-pixel advances of `message` in the label's font, size and style, added up. A character that the font
    /// lacks counts as much as the one before it.
    static int CalculateLengthOfText(Text& label, std::string_view message);
};
