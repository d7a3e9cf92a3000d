/*
 * Treats font styles as bit flags: bold 1 and italic 2 combine to 3, and a style contains a flag
 * if adding it changes nothing.
 */
#pragma once

#include "base/Enum.h"

DESCRIBED_ENUM(FontStyle, Normal = 0, Bold = 1, Italic = 2, BoldItalic = 3);

constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool IsBold(FontStyle style) { return (style | FontStyle::Bold) == style; }
constexpr bool IsItalic(FontStyle style) { return (style | FontStyle::Italic) == style; }
