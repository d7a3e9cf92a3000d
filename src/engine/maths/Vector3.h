/*
 * Three floats with the arithmetic that rotations, matrices, rays and planes build on. Products
 * come in three kinds: `Dot` gives a number, `Scale` multiplies axis by axis, and `Cross` gives a
 * perpendicular vector.
 */
#pragma once

#include "engine/maths/Vector2.h"

/// A point or direction in a left-handed space: x right, y up, z forward.
struct Vector3 {
    // The fields must stay three floats in this order, because `MathsCodec` copies them as [x, y,
    // z].
    float x = 0;
    float y = 0;
    float z = 0;

    static constexpr Vector3 Zero() { return {}; }
    static constexpr Vector3 One() { return {1, 1, 1}; }
    static constexpr Vector3 Right() { return {1, 0, 0}; }
    static constexpr Vector3 Left() { return {-1, 0, 0}; }
    static constexpr Vector3 Up() { return {0, 1, 0}; }
    static constexpr Vector3 Down() { return {0, -1, 0}; }
    static constexpr Vector3 Forward() { return {0, 0, 1}; }
    static constexpr Vector3 Back() { return {0, 0, -1}; }
    static constexpr Vector3 FromXY(Vector2 xy, float z = 0) { return {xy.x, xy.y, z}; }

    // Every index other than 0 and 1 selects z.
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator+(Vector3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    constexpr Vector3 operator-(Vector3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    constexpr Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vector3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }

    constexpr Vector2 XY() const { return {x, y}; }
    // Drops the height. The y of the result is this vector's z.
    constexpr Vector2 XZ() const { return {x, z}; }
    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }

    Vector3 Normalized() const {
        const float length = Length();
        // `Quaternion::LookRotation` relies on the exact zero to detect parallel directions.
        return length < Maths::kVectorTolerance ? Zero() : *this / length;
    }
};

template <>
inline constexpr bool kIsVector<Vector3> = true;

constexpr bool Identical(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
// Works on each axis separately, so the result can mix both inputs: (1, 5, 0) and (2, 3, 0) give
// (1, 3, 0).
constexpr Vector3 Min(Vector3 a, Vector3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
constexpr Vector3 Max(Vector3 a, Vector3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

// The order matters: up and forward give right, but forward and up give left. The result is zero
// for parallel vectors. For vectors of length 1, its length is the sine of the angle between them.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
