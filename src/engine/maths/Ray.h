#pragma once

#include "engine/maths/Vector3.h"

/// A half-line. `direction` should have length 1, because distances along the ray are multiples of it.
struct Ray {
    Vector3 origin;
    Vector3 direction = Vector3::Forward();

    static Ray Through(Vector3 origin, Vector3 point) { return {origin, (point - origin).Normalized()}; }

    constexpr Vector3 PointAt(float distance) const { return origin + direction * distance; }
};
