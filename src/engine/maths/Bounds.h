#pragma once

#include <optional>

#include "engine/maths/Ray.h"

struct Matrix4;

/// A box whose edges follow the axes. Its surface belongs to it.
struct Bounds {
    Vector3 center;
    Vector3 size;

    static constexpr Bounds FromMinMax(Vector3 min, Vector3 max) { return {(min + max) / 2, max - min}; }

    constexpr Vector3 Extents() const { return size / 2; }
    constexpr Vector3 Min() const { return center - Extents(); }
    constexpr Vector3 Max() const { return center + Extents(); }

    /// The point of the box nearest to `point`, which is the point itself if it lies inside.
    constexpr Vector3 ClosestPoint(Vector3 point) const { return ::Max(Min(), ::Min(Max(), point)); }
    constexpr bool Contains(Vector3 point) const { return Identical(ClosestPoint(point), point); }
    bool Intersects(const Bounds& other) const;

    /// How far along the ray the box is entered; 0 if the ray starts inside.
    std::optional<float> Raycast(const Ray& ray) const;

    /// Grows just enough to hold the argument too.
    void Include(Vector3 point);
    void Include(const Bounds& other);

    /// The smallest box that holds this one after the placement.
    Bounds Transformed(const Matrix4& placement) const;

    constexpr bool operator==(const Bounds& other) const { return center == other.center && size == other.size; }
};
