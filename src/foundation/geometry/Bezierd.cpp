/*
 * Evaluates the curve as a polynomial in `t`, whose coefficients are recomputed only after a
 * control point has changed.
 */
#include "foundation/geometry/Bezierd.h"

Vector3 Bezierd::GetPointAtTime(float t) {
    CheckConstant();
    const float squared = t * t;
    return p0 + (cubic_ * (squared * t) + square_ * squared + linear_ * t);
}

void Bezierd::SetConstant() {
    linear_ = ((p0 + p1) - p0) * 3;
    square_ = ((p3 + p2) - (p0 + p1)) * 3 - linear_;
    // Takes up the remainder, so that the curve ends at p3.
    cubic_ = ((p3 - p0) - linear_) - square_;
}

void Bezierd::CheckConstant() {
    const std::array points{p0, p1, p2, p3};
    if (points == computedFor_) return;
    SetConstant();
    computedFor_ = points;
}
