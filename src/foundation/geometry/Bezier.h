#pragma once

#include "engine/maths/Vector3.h"

/// Linear, quadratic and cubic Bezier curves. `t` is 0 at the first point and 1 at the last point, and is not clamped.
class Bezier {
public:
    static constexpr Vector3 BezierCurve(Vector3 a, Vector3 b, float t) { return a * (1 - t) + b * t; }

    static constexpr Vector3 BezierCurve(Vector3 a, Vector3 b, Vector3 c, float t) {
        const float s = 1 - t;
        return a * (s * s) + b * (2 * s * t) + c * (t * t);
    }

    static constexpr Vector3 BezierCurve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) {
        const float s = 1 - t;
        return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
    }
};
