#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "base/Bytes.h"
#include "engine/maths/Vector2.h"
#include "engine/object/Asset.h"
#include "engine/text/GlyphPicture.h"

/// A glyph that shaping chose. Lengths are in ems, so that one shaping serves every size.
struct ShapedGlyph {
    uint32_t glyph = 0;
    /// Position, among the shaped code points, of the first one that this glyph stands for.
    uint32_t source = 0;
    float advance = 0;
    Vector2 offset;
};

/// One font file: outlines or colour pictures, and the rules that choose and space them.
class Typeface : public Asset {
public:
    /// Throws if the bytes are no font.
    explicit Typeface(Bytes file);
    ~Typeface() override;

    bool Has(char32_t code) const;
    /// Of the character by itself, in ems; that of the missing glyph if the face lacks it.
    float AdvanceOf(char32_t code) const;
    bool IsColored() const;
    /// Above the baseline, in ems.
    float Ascent() const;
    /// Below the baseline, in ems, and positive.
    float Descent() const;

    /// Kerns and joins a run from left to right. Letters never fuse into ligatures: a caret can stand between any two.
    void Shape(std::span<const char32_t> codes, std::vector<ShapedGlyph>& glyphs);
    /// Empty for a glyph that has nothing to draw or is damaged.
    GlyphPicture Draw(uint32_t glyph, const GlyphPose& pose);

private:
    struct Handles;

    std::unique_ptr<Handles> handles_;
};
