#pragma once

#include "engine/maths/Vector3.h"

/// A half-line. Distances along the ray are correct only if `direction` has length 1.
struct Ray {
    Vector3 origin;
    Vector3 direction = Vector3::Forward();

    static Ray Through(Vector3 origin, Vector3 point) { return {origin, (point - origin).Normalized()}; }

    constexpr Vector3 PointAt(float distance) const { return origin + direction * distance; }
};
