/*
 * Holds colour constants and wraps text in a rich-text colour tag.
 */
#pragma once

#include <string>

namespace Wn3 {

/// Colours for rich text, as RRGGBBAA.
class ColorText {
public:
    static constexpr char GREY[] = "464646FF";
    static constexpr char BLUE[] = "83D6FFFF";
    static constexpr char GREEN[] = "57EF91FF";
    static constexpr char YELLOW[] = "FFD675FF";
    static constexpr char PINK[] = "FD9895FF";
    static constexpr char ORANGE[] = "F9C37DFF";
    static constexpr char INVISIBLE_GREEN[] = "001920FF";
    static constexpr char BLACK[] = "000000FF";
    static constexpr char WHITE[] = "FFFFFFFF";
    static constexpr char RED[] = "F10000FF";
    static constexpr char PURPLE[] = "D995E0FF";

    // Adds the "#" itself, so pass the colour without it: "Hi" with `RED` becomes
    // "<color=#F10000FF>Hi</color>". The text is inserted unchanged, so tags inside it are kept.
    static std::string FormatColorText(const std::string& text, const std::string& color) {
        return "<color=#" + color + ">" + text + "</color>";
    }
};

}  // namespace Wn3
