#pragma once

#include "engine/graphics/assets/Picture.h"

/// How a glyph is to be drawn.
struct GlyphPose {
    /// Pixels per em.
    float pixelSize = 0;
    /// The part of a pixel by which the pen stands right of the pixel grid.
    float shift = 0;
    bool slanted = false;

    bool operator==(const GlyphPose&) const = default;
};

/// The pixels of one glyph. A letter is white, with its shape in the alpha.
struct GlyphPicture {
    /// Advance of the box that stands for a missing glyph, in ems.
    static constexpr float kBoxAdvance = 0.7f;

    static GlyphPicture Box(float pixelSize);
    /// Each new pixel is the mean of the area that it covers.
    GlyphPicture Scaled(float factor) const;

    /// The upper left corner, right of and above the pen.
    int left = 0;
    int top = 0;
    Picture pixels;
};
