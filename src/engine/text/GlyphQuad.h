#pragma once

#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Rect.h"
#include "engine/text/TextUnit.h"

struct GlyphQuad {
    /// Returns the quad of `unit` with the pen at `pen` on the baseline. `scale` is the number of pixels per local
    /// unit. Adds the glyph to the shared atlas. A glyph larger than `maxPixelSize` is drawn at that size and scaled
    /// up.
    static GlyphQuad Of(const TextUnit& unit, Vector2 pen, float scale, float maxPixelSize);

    /// The rectangle to draw, in local units.
    Rect area;
    /// The position of the glyph in the atlas. Empty if there is nothing to draw.
    PixelRect source;
    Color32 color;
};
