#pragma once

#include <array>
#include <string>

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// A grid cell or the size of a grid. `x` counts the columns, and `y` the rows.
struct Vector2Int {
    int x = 0;
    int y = 0;

    auto operator<=>(const Vector2Int&) const = default;
};

// `point` is in units of cells.
inline Vector2Int FloorToCell(Vector2 point) { return {Maths::FloorToInt(point.x), Maths::FloorToInt(point.y)}; }
inline Vector2Int CeilToCell(Vector2 point) { return {Maths::CeilToInt(point.x), Maths::CeilToInt(point.y)}; }

/// A rectangle of integers. The size may be negative.
struct RectInt {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

/// A block of grid cells, including the cells at `maxX` and `maxY`.
struct Rect2D {
    int minX = 0;
    int minY = 0;
    int maxX = -1;
    int maxY = -1;

    static const Rect2D empty;
    static constexpr Rect2D Between(Vector2Int min, Vector2Int max) { return {min.x, min.y, max.x, max.y}; }

    bool IsEmpty() const { return maxX < minX || maxY < minY; }
    int width() const { return maxX - minX + 1; }
    int height() const { return maxY - minY + 1; }
    Vector3 center() const;

    bool Contains(int x, int y) const { return x >= minX && x <= maxX && y >= minY && y <= maxY; }
    static bool Intersect(const Rect2D& a, const Rect2D& b) { return a.Intersect(b.minX, b.minY, b.maxX, b.maxY); }
    bool Intersect(int left, int bottom, int right, int top) const {
        return minX <= right && minY <= top && left <= maxX && bottom <= maxY;
    }

    /// Returns the cells that are in both blocks, or `empty`.
    Rect2D SharedWith(const Rect2D& other) const;
    /// Returns the cells of this block that exist in a grid of that size.
    Rect2D Within(int cols, int rows) const { return SharedWith({0, 0, cols - 1, rows - 1}); }

    /// Returns four strips of cells that are in `a` or in `b`, but not in both. The blocks must overlap and have the
    /// same size. The first strip is to the left of the shared cells, the last strip is to the right, and the others
    /// are above and below.
    static std::array<Rect2D, 4> GetDifference(const Rect2D& a, const Rect2D& b);

    std::string ToString() const;
    bool operator==(const Rect2D&) const = default;
};

inline constexpr Rect2D Rect2D::empty;

}  // namespace Qelt::Map
