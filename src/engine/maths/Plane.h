#pragma once

#include <optional>

#include "engine/maths/Ray.h"

/// The points whose SignedDistance is 0. The normal has length 1; the default is the ground.
struct Plane {
    Vector3 normal = Vector3::Up();
    float distance = 0;

    static Plane Through(Vector3 point, Vector3 normal) {
        normal = normal.Normalized();
        return {normal, -Dot(normal, point)};
    }

    /// Positive on the side to which the normal points.
    constexpr float SignedDistance(Vector3 point) const { return Dot(normal, point) + distance; }

    /// How far along the ray the plane is met, from either side; nothing if the ray runs parallel or away.
    std::optional<float> Raycast(const Ray& ray) const {
        const float approach = -Dot(normal, ray.direction);
        if (std::abs(approach) < 1e-7f) return std::nullopt;
        const float along = SignedDistance(ray.origin) / approach;
        return along >= 0 ? std::optional(along) : std::nullopt;
    }
};
