#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "base/Bytes.h"
#include "engine/maths/Vector2.h"
#include "engine/object/Asset.h"
#include "engine/text/GlyphPicture.h"

/// A glyph selected by shaping. Lengths are in ems and therefore valid for every font size.
struct ShapedGlyph {
    uint32_t glyph = 0;
    /// The index, in the shaped code points, of the first code point that this glyph represents.
    uint32_t source = 0;
    float advance = 0;
    Vector2 offset;
};

/// One font file with outlines or colour pictures, and its rules for shaping.
class Typeface : public Asset {
public:
    /// Throws if `file` is not a valid font.
    explicit Typeface(Bytes file);
    ~Typeface() override;

    bool Has(char32_t code) const;
    /// Returns the advance of a single character, in ems. If the typeface lacks the character, returns the advance of
    /// the missing glyph.
    float AdvanceOf(char32_t code) const;
    bool IsColored() const;
    /// The height above the baseline, in ems.
    float Ascent() const;
    /// The depth below the baseline, in ems. Positive.
    float Descent() const;

    /// Shapes a run from left to right, with kerning. Does not use standard ligatures such as "fi", because the caret
    /// must be able to stop between two letters.
    void Shape(std::span<const char32_t> codes, std::vector<ShapedGlyph>& glyphs);
    /// Returns an empty picture if the glyph has nothing to draw or is damaged.
    GlyphPicture Draw(uint32_t glyph, const GlyphPose& pose);

private:
    struct Handles;

    std::unique_ptr<Handles> handles_;
};
