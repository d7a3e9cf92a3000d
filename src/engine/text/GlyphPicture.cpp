/*
 * Makes glyph pictures without a typeface: an outlined box for missing characters, and a resized
 * copy of an existing picture. The copy averages premultiplied colours, so transparent pixels do
 * not tint the edges of a glyph.
 */
#include "engine/text/GlyphPicture.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Rect.h"

namespace {

int Round(float value) { return static_cast<int>(std::lround(value)); }

/// Returns the fraction of the pixel column or row `pixel` that is between `from` and `to`.
float Share(int pixel, float from, float to) { return std::min(pixel + 1.0f, to) - std::max<float>(pixel, from); }

Color32 Mean(const Picture& picture, const Rect& area) {
    Color sum = Color::Clear();
    // Partly covered pixels count by their share: an area from x = 1.5 to 3 takes half of column 1
    // and all of column 2. The size tests stop an area that rounding has pushed past the last
    // pixel.
    for (int y = static_cast<int>(area.y); y < area.YMax() && y < picture.Height(); ++y) {
        for (int x = static_cast<int>(area.x); x < area.XMax() && x < picture.Width(); ++x) {
            const float weight = Share(x, area.x, area.XMax()) * Share(y, area.y, area.YMax());
            sum = sum + Premultiplied(picture.At(x, y)).ToColor() * weight;
        }
    }
    return Unpremultiplied((sum * (1 / (area.width * area.height))).ToColor32());
}

}  // namespace

GlyphPicture GlyphPicture::Box(float pixelSize) {
    const auto inPixels = [&](float ems) { return std::max(1, Round(ems * pixelSize)); };
    const int width = inPixels(kBoxAdvance - 0.2f);
    const int height = inPixels(0.7f);
    const int stroke = inPixels(0.07f);
    Picture box(width, height, Color32::White());
    // At size 20, the box is 10 x 14 with a stroke of 1. At tiny sizes the strokes meet and the
    // box stays solid.
    if (width > 2 * stroke) box.Paste(Picture(width - 2 * stroke, height - 2 * stroke), stroke, stroke);
    return {inPixels(0.1f), height, std::move(box)};
}

GlyphPicture GlyphPicture::Scaled(float factor) const {
    const int width = Round(pixels.Width() * factor);
    const int height = Round(pixels.Height() * factor);
    if (!Picture::IsValidSize(width, height)) return {};

    // Derived from the rounded size instead of `factor`, so the steps span the whole source: 10
    // pixels at 0.33 become 3 columns of 3.33.
    const float stepX = static_cast<float>(pixels.Width()) / width;
    const float stepY = static_cast<float>(pixels.Height()) / height;
    Picture scaled(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) scaled.At(x, y) = Mean(pixels, {x * stepX, y * stepY, stepX, stepY});
    }
    return {Round(left * factor), Round(top * factor), std::move(scaled)};
}
