#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"
#include "engine/text/Typeface.h"

class Font;

/// Sets the typeface, glyph and advance of text units. Reuses its buffers, so that repeated calls do not allocate
/// memory.
class Shaper {
public:
    /// After the call, units that are spaces or have a quad have a positive advance, and all others have the advance 0.
    /// Units that are drawn as a part of the previous character are hidden. Accents that are drawn separately have a
    /// tiny advance.
    void Shape(Font& font, std::span<TextUnit> units);

private:
    void ShapeRun();

    /// Neighbouring units of one typeface and size, which are shaped together.
    std::vector<TextUnit*> run_;
    std::vector<char32_t> codes_;
    std::vector<ShapedGlyph> glyphs_;
};
