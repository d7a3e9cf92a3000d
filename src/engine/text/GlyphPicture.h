#pragma once

#include "engine/graphics/assets/Picture.h"

struct GlyphPose {
    /// Pixels per em.
    float pixelSize = 0;
    /// The distance from the left edge of a pixel to the pen, as a fraction of the pixel.
    float shift = 0;
    bool slanted = false;

    bool operator==(const GlyphPose&) const = default;
};

/// The pixels of one glyph. Letters are white, and their shape is in the alpha channel.
struct GlyphPicture {
    /// The advance, in ems, of the box that is drawn for missing characters.
    static constexpr float kBoxAdvance = 0.7f;

    static GlyphPicture Box(float pixelSize);
    /// Each pixel of the result is the average of the area that it covers.
    GlyphPicture Scaled(float factor) const;

    /// The position of the upper left corner of the picture, in pixels. `left` is relative to the x coordinate of the
    /// pen, rounded down. `top` is the height above the baseline.
    int left = 0;
    int top = 0;
    Picture pixels;
};
