#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"
#include "engine/text/Typeface.h"

class Font;

/// Sets the typeface, glyph and advance of text units. Reuse a shaper, because it keeps its buffers.
class Shaper {
public:
    /// After the call, only white space and units with a quad have an advance. Their advance is always positive: an
    /// accent without an advance in the typeface gets a tiny one. A unit that is drawn as a part of the previous
    /// character becomes `Hidden`.
    void Shape(Font& font, std::span<TextUnit> units);

private:
    void ShapeRun();

    /// Neighbouring units of one typeface and size, which are shaped together.
    std::vector<TextUnit*> run_;
    std::vector<char32_t> codes_;
    std::vector<ShapedGlyph> glyphs_;
};
