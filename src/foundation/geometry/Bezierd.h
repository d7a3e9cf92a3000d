#pragma once

#include <array>

#include "engine/maths/Vector3.h"

/// A cubic Bezier curve with the control points p0, p0 + p1, p3 + p2 and p3. The fields may be changed at any time.
class Bezierd {
public:
    Bezierd(Vector3 start, Vector3 startOffset, Vector3 endOffset, Vector3 end)
        : p0(start), p1(startOffset), p2(endOffset), p3(end) {}

    /// Returns the start for 0 and the end for 1. `t` is not clamped.
    Vector3 GetPointAtTime(float t);

    /// Computes the coefficients of the curve's polynomial.
    void SetConstant();
    /// Calls `SetConstant` if a field has changed.
    void CheckConstant();

    Vector3 p0;
    Vector3 p1;
    Vector3 p2;
    Vector3 p3;

private:
    std::array<Vector3, 4> computedFor_{};
    Vector3 cubic_;
    Vector3 square_;
    Vector3 linear_;
};
