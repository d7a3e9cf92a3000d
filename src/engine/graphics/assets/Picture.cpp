/*
 * Implements a bounds-checked pixel buffer, the clipped copying between such buffers, and the
 * conversion between straight and premultiplied alpha. Cut is built on Paste, and Paste reaches
 * the pixels through At, whose check in IndexOf throws.
 */
#include "engine/graphics/assets/Picture.h"

#include <algorithm>
#include <stdexcept>

// Takes long long so that sizes can be checked before they are narrowed to int. Zero is valid and
// gives a picture without pixels.
bool Picture::IsValidSize(long long width, long long height) {
    return width >= 0 && height >= 0 && width <= kMaxSide && height <= kMaxSide;
}

Picture::Picture(int width, int height, Color32 fill) : width_(width), height_(height) {
    if (!IsValidSize(width, height)) throw std::length_error("Invalid size of a picture");
    pixels_.assign(static_cast<size_t>(width) * height, fill);
}

void Picture::Paste(const Picture& piece, int x, int y) {
    if (x >= width_ || y >= height_) return;
    // Clips the columns to this picture. A piece 10 wide at x = -3 in a picture 8 wide gives left
    // = 0 and right = 7, so 7 pixels are copied, starting at column 3 of the piece.
    const int left = std::max(x, 0);
    const int right = std::min(x + piece.width_, width_);
    if (left >= right) return;
    for (int row = std::max(y, 0); row < std::min(y + piece.height_, height_); ++row) {
        std::copy_n(&piece.At(left - x, row - y), right - left, &At(left, row));
    }
}

Picture Picture::Cut(const PixelRect& area) const {
    Picture piece(area.width, area.height);
    // Pastes the whole picture shifted, so that the corner of the area lands at (0, 0). The
    // clipping in Paste does the cutting, and what it doesn't reach keeps the transparent fill.
    piece.Paste(*this, -area.x, -area.y);
    return piece;
}

// Row also comes through here with x = 0, so it throws for a picture of zero width.
size_t Picture::IndexOf(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) throw std::out_of_range("The pixel is outside the picture");
    return static_cast<size_t>(y) * width_ + x;
}

Color32 Premultiplied(Color32 straight) {
    // Adding 127 rounds to the nearest value: 180 at alpha 100 gives 18127 / 255 = 71, where plain
    // division gives 70.
    const auto scale = [&](uint8_t channel) { return static_cast<uint8_t>((channel * straight.a + 127) / 255); };
    return {scale(straight.r), scale(straight.g), scale(straight.b), straight.a};
}

Color32 Unpremultiplied(Color32 premultiplied) {
    const int alpha = premultiplied.a;
    // Alpha 0 would divide by zero, and at 255 both forms are equal.
    if (alpha == 0 || alpha == 255) return premultiplied;
    const auto scale = [&](uint8_t channel) {
        // Rounding makes the way back inexact: 71 at alpha 100 gives 18155 / 100 = 181, not the
        // 180 above. The minimum catches channels above their alpha, which would exceed 255.
        return static_cast<uint8_t>(std::min((channel * 255 + alpha / 2) / alpha, 255));
    };
    return {scale(premultiplied.r), scale(premultiplied.g), scale(premultiplied.b), premultiplied.a};
}
