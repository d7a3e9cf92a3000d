#pragma once

#include "engine/graphics/assets/Picture.h"
#include "engine/maths/Rect.h"
#include "engine/text/TextUnit.h"

/// What is drawn for one unit of a text.
struct GlyphQuad {
    /// The quad of `unit` with the pen on the baseline at `pen`, for `scale` pixels a local unit. Its glyph is put on
    /// the shared atlas, with at most `maxPixelSize`: a larger one is stretched.
    static GlyphQuad Of(const TextUnit& unit, Vector2 pen, float scale, float maxPixelSize);

    /// In local units.
    Rect area;
    /// Empty where nothing is to be seen.
    PixelRect source;
    Color32 color;
};
