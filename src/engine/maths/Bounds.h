#pragma once

#include <optional>

#include "engine/maths/Ray.h"

struct Matrix4;

/// An axis-aligned box, including its surface.
struct Bounds {
    Vector3 center;
    Vector3 size;

    static constexpr Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) / 2, max - min}; }

    constexpr Vector3 Extents() const { return size / 2; }
    constexpr Vector3 Min() const { return center - Extents(); }
    constexpr Vector3 Max() const { return center + Extents(); }

    /// Returns `point` itself if it is inside.
    constexpr Vector3 ClosestPoint(Vector3 point) const { return ::Max(Min(), ::Min(Max(), point)); }
    constexpr bool Contains(Vector3 point) const { return Identical(ClosestPoint(point), point); }
    bool Intersects(const Bounds& other) const;

    /// Returns the distance at which the ray enters the box, 0 if it starts inside, or nothing if it misses.
    std::optional<float> Raycast(const Ray& ray) const;

    void Include(Vector3 point);
    void Include(const Bounds& other);

    /// The bounding box of this box after the transformation.
    Bounds Transformed(const Matrix4& placement) const;

    constexpr bool operator==(const Bounds& other) const { return center == other.center && size == other.size; }
};
