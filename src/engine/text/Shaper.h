#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"
#include "engine/text/Typeface.h"

class Font;

/// Sets the typeface, glyph and advance of text units. Reuse a shaper, because it keeps its buffers.
class Shaper {
public:
    /// After the call, spaces and units with a quad have a positive advance. All other units have the advance 0. An
    /// accent with its own quad therefore has a tiny advance. A unit that is drawn as a part of the previous character
    /// is hidden.
    void Shape(Font& font, std::span<TextUnit> units);

private:
    void ShapeRun();

    /// Neighbouring units of one typeface and size, which are shaped together.
    std::vector<TextUnit*> run_;
    std::vector<char32_t> codes_;
    std::vector<ShapedGlyph> glyphs_;
};
