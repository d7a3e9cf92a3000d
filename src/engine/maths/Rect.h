#pragma once

#include "engine/maths/Vector2.h"

/// An axis-aligned rectangle. (`x`, `y`) is the corner with the lowest coordinates.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static constexpr Rect FromMinMax(Vector2 min, Vector2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    static constexpr Rect FromMinSize(Vector2 min, Vector2 size) { return {min.x, min.y, size.x, size.y}; }

    constexpr float XMax() const { return x + width; }
    constexpr float YMax() const { return y + height; }
    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {XMax(), YMax()}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool IsEmpty() const { return !(width > 0 && height > 0); }

    /// Returns the point at a fraction of the width and height: `Min()` for (0, 0), `Max()` for (1, 1).
    constexpr Vector2 PointAt(Vector2 fraction) const { return Min() + Scale(Size(), fraction); }

    constexpr bool Contains(Vector2 point) const {
        return point.x >= x && point.x < XMax() && point.y >= y && point.y < YMax();
    }

    /// False if the rectangles only touch.
    constexpr bool Overlaps(const Rect& other) const {
        return other.XMax() > x && other.x < XMax() && other.YMax() > y && other.y < YMax();
    }

    /// Returns an empty rectangle if the rectangles do not overlap.
    constexpr Rect Intersection(const Rect& other) const {
        const Vector2 min = ::Max(Min(), other.Min());
        return FromMinMax(min, ::Max(min, ::Min(Max(), other.Max())));
    }

    constexpr bool operator==(const Rect&) const = default;
};
