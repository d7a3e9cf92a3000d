#pragma once

#include <span>
#include <vector>

#include "engine/maths/Color.h"

/// A part of a picture, in pixels. `x` and `y` are counted from the picture's TOP left corner, as in picture files.
struct PixelRect {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    /// True if a picture of this size contains the whole rectangle.
    bool FitsInto(int wholeWidth, int wholeHeight) const {
        return x >= 0 && y >= 0 && width >= 0 && height >= 0 && width <= wholeWidth - x && height <= wholeHeight - y;
    }
    bool operator==(const PixelRect&) const = default;
};

/// Pixels in memory: 8 bits per channel, alpha not premultiplied, the top row first. Can be used on any thread.
class Picture {
public:
    /// The maximum width and height. Prevents huge allocations for damaged files.
    static constexpr int kMaxSide = 8192;
    static bool IsValidSize(long long width, long long height);

    Picture() = default;
    /// Throws std::length_error if the size is not valid.
    Picture(int width, int height, Color32 fill = {0, 0, 0, 0});

    int Width() const { return width_; }
    int Height() const { return height_; }
    PixelRect Area() const { return {0, 0, width_, height_}; }
    bool Contains(const PixelRect& area) const { return area.FitsInto(width_, height_); }

    /// Throws std::out_of_range if the pixel is outside the picture.
    Color32& At(int x, int y) { return pixels_[IndexOf(x, y)]; }
    const Color32& At(int x, int y) const { return pixels_[IndexOf(x, y)]; }
    std::span<Color32> Row(int y) { return {&At(0, y), static_cast<size_t>(width_)}; }
    std::span<const Color32> Row(int y) const { return {&At(0, y), static_cast<size_t>(width_)}; }
    std::span<Color32> Pixels() { return pixels_; }
    std::span<const Color32> Pixels() const { return pixels_; }

    /// Copies `piece` into this picture. The top left corner of `piece` is placed at (x, y). Parts outside this picture
    /// are skipped.
    void Paste(const Picture& piece, int x, int y);
    /// Returns a copy of `area`, in which pixels outside this picture are transparent.
    Picture Cut(const PixelRect& area) const;

    bool operator==(const Picture&) const = default;

private:
    size_t IndexOf(int x, int y) const;

    int width_ = 0;
    int height_ = 0;
    std::vector<Color32> pixels_;
};

/// Convert between straight alpha, which `Picture` uses, and premultiplied alpha, which the graphics card uses.
Color32 Premultiplied(Color32 straight);
Color32 Unpremultiplied(Color32 premultiplied);
