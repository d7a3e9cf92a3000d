#pragma once

#include <string_view>

class Text;

class UIUtils {
public:
    /// Returns the width of `message` in the label's font, size and style, in the units of the label's rect. The width
    /// of each character is rounded. A character that the font lacks counts as wide as the previous character.
    static int CalculateLengthOfText(Text& label, std::string_view message);
};
