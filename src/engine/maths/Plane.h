#pragma once

#include <optional>

#include "engine/maths/Ray.h"

/// `normal` must have length 1. `distance` is the signed distance of the origin.
struct Plane {
    Vector3 normal = Vector3::Up();
    float distance = 0;

    static Plane Through(Vector3 point, Vector3 normal) {
        normal = normal.Normalized();
        return {normal, -Dot(normal, point)};
    }

    /// Positive on the side that the normal points to.
    constexpr float SignedDistance(Vector3 point) const { return Dot(normal, point) + distance; }

    /// Returns the distance along the ray at which the ray hits the plane, from either side. Returns nothing if the ray
    /// is parallel to the plane or points away from it.
    std::optional<float> Raycast(const Ray& ray) const {
        const float approach = -Dot(normal, ray.direction);
        if (std::abs(approach) < 1e-7f) return std::nullopt;
        const float along = SignedDistance(ray.origin) / approach;
        return along >= 0 ? std::optional(along) : std::nullopt;
    }
};
