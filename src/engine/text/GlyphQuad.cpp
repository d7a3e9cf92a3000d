#include "engine/text/GlyphQuad.h"

#include <cmath>

#include "engine/text/GlyphAtlas.h"
#include "engine/text/Typeface.h"

namespace {

/// The fraction of an inline picture that is below the baseline, similar to the descender of a letter.
constexpr float kPictureDescent = 0.18f;
constexpr float kSizeStepsPerPixel = 4;

/// Returns the number of subpixel positions at which a glyph can be drawn. Small letters need several, because their
/// spacing would otherwise look uneven. Wide and large characters do not.
float PlacesPerPixel(const TextUnit& unit, float pixelSize) {
    if (!unit.face || unit.advance > unit.size * 0.9f || pixelSize > 64) return 1;
    return pixelSize > 32 ? 2 : 4;
}

GlyphQuad QuadOfGlyph(const TextUnit& unit, Vector2 pen, float scale, float maxPixelSize) {
    const float wantedSize = std::max(1.0f, std::round(unit.size * scale * kSizeStepsPerPixel) / kSizeStepsPerPixel);
    const float pixelSize = std::min(wantedSize, maxPixelSize);
    const float places = PlacesPerPixel(unit, pixelSize);
    const float x = std::round((pen.x + unit.offset.x) * scale * places) / places;
    const Vector2 origin{std::floor(x), std::round((pen.y + unit.offset.y) * scale)};
    const GlyphPose pose{pixelSize, x - origin.x, IsItalic(unit.style)};
    const AtlasGlyph glyph = GlyphAtlas::Shared().Find(unit.face, unit.glyph, pose);

    const float stretch = wantedSize / pixelSize;
    const Vector2 corner = origin + Vector2(glyph.left, glyph.top - glyph.area.height) * stretch;
    const Vector2 size = Vector2(glyph.area.width, glyph.area.height) * stretch;
    const bool colored = unit.face && unit.face->IsColored();
    return {Rect::FromMinSize(corner / scale, size / scale), glyph.area,
            colored ? Color32{255, 255, 255, unit.color.a} : unit.color};
}

}  // namespace

GlyphQuad GlyphQuad::Of(const TextUnit& unit, Vector2 pen, float scale, float maxPixelSize) {
    switch (unit.kind) {
        case TextUnit::Kind::Glyph: return QuadOfGlyph(unit, pen, scale, maxPixelSize);
        case TextUnit::Kind::Placeholder:
            return {{pen.x, pen.y - unit.size * kPictureDescent, unit.advance, unit.size}, {}, unit.color};
        default: return {{pen.x, pen.y, 0, 0}, {}, unit.color};
    }
}
