#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"
#include "engine/text/Typeface.h"

class Font;

/// Sets the typeface, glyph and advance of text units. Reuse a shaper, because it keeps its buffers.
class Shaper {
public:
    /// After the call, the advance is positive for each space and for each unit with a quad, and 0 for all other units.
    /// If an accent has its own quad but no advance in the typeface, the accent gets a tiny advance. A unit that is
    /// drawn as a part of the previous character is hidden.
    void Shape(Font& font, std::span<TextUnit> units);

private:
    void ShapeRun();

    /// Neighbouring units of one typeface and size, which are shaped together.
    std::vector<TextUnit*> run_;
    std::vector<char32_t> codes_;
    std::vector<ShapedGlyph> glyphs_;
};
