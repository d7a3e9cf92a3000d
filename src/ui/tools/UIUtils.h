#pragma once

#include <string_view>

class Text;

class UIUtils {
public:
    /// Returns the width of `message` in the label's font, size and style, as a sum of whole pixels. A character that
    /// the font lacks counts as wide as the previous one.
    static int CalculateLengthOfText(Text& label, std::string_view message);
};
