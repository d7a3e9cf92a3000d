/*
 * Derives compound assignment, tolerant comparison, interpolation and length functions from the
 * few operators and members that each vector type defines itself. A type takes part once it
 * specializes `kIsVector`, which `VectorType` checks.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <type_traits>

#include "engine/maths/Maths.h"

// Operations on all types for which `kIsVector` is true.

template <typename V>
inline constexpr bool kIsVector = false;

template <typename V>
concept VectorType = kIsVector<V>;

template <VectorType V>
constexpr V operator*(float factor, V v) {
    return v * factor;
}

// `std::type_identity_t` keeps `b` out of deduction, so `V` follows from `a` alone and `b` may be
// a braced list.
template <VectorType V>
constexpr V& operator+=(V& a, std::type_identity_t<V> b) {
    return a = a + b;
}

template <VectorType V>
constexpr V& operator-=(V& a, std::type_identity_t<V> b) {
    return a = a - b;
}

template <VectorType V>
constexpr V& operator*=(V& v, float factor) {
    return v = v * factor;
}

template <VectorType V>
constexpr V& operator/=(V& v, float divisor) {
    return v = v / divisor;
}

/// Use `Identical` for exact comparisons.
template <VectorType V>
constexpr bool operator==(V a, V b) {
    return (a - b).SquaredLength() < Maths::kVectorTolerance * Maths::kVectorTolerance;
}

template <VectorType V>
float Distance(V a, V b) {
    return (a - b).Length();
}

// Does not clamp `t`: 1.5 goes half the distance beyond `to`.
template <VectorType V>
constexpr V Mix(V from, V to, float t) {
    return from + (to - from) * t;
}

template <VectorType V>
constexpr V Lerp(V from, V to, float t) {
    return Mix(from, to, Maths::Clamp01(t));
}

template <VectorType V>
V MoveTowards(V current, V target, float maxStep) {
    const float distance = Distance(current, target);
    // The test for zero matters if `maxStep` is negative, because the division below would
    // otherwise give NaN.
    if (distance == 0 || distance <= maxStep) return target;
    return current + (target - current) / distance * maxStep;
}

template <VectorType V>
V ClampLength(V v, float maxLength) {
    // A vector that passes this test is longer than zero, so a zero vector is never normalized.
    return v.SquaredLength() > maxLength * maxLength ? v.Normalized() * maxLength : v;
}

/// Returns the angle between two directions, in 0..180 degrees. Returns 0 if a vector is zero.
template <VectorType V>
float Angle(V a, V b) {
    const float lengths = std::sqrt(a.SquaredLength() * b.SquaredLength());
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient slightly above 1, where `acos` would return NaN.
    return std::acos(Maths::Clamp(Dot(a, b) / lengths, -1, 1)) * Maths::kRadiansToDegrees;
}
