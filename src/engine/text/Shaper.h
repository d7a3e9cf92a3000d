#pragma once

#include <span>
#include <vector>

#include "engine/text/TextUnit.h"
#include "engine/text/Typeface.h"

class Font;

/// Gives units their face, glyph and advance. Keeps its buffers, so that a second text allocates nothing.
class Shaper {
public:
    /// Afterwards a unit has an advance exactly if it is a blank or has a quad: what fuses with the character before
    /// it becomes hidden, and an accent that is drawn by itself gets an advance too small to see.
    void Shape(Font& font, std::span<TextUnit> units);

private:
    void ShapeRun();

    /// Neighbours of one face and size, which are kerned and joined together.
    std::vector<TextUnit*> run_;
    std::vector<char32_t> codes_;
    std::vector<ShapedGlyph> glyphs_;
};
