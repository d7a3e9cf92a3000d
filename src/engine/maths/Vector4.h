/*
 * Holds a vector of four floats with componentwise arithmetic. It defines only the basic operators
 * and lengths. The specialization of `kIsVector` near the end opens the shared templates of
 * `VectorMaths.h` to it, and these are built on those members.
 */
#pragma once

#include "engine/maths/Vector3.h"

struct Vector4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    static constexpr Vector4 Zero() { return {}; }
    static constexpr Vector4 One() { return {1, 1, 1, 1}; }
    static constexpr Vector4 FromXYZ(Vector3 xyz, float w) { return {xyz.x, xyz.y, xyz.z, w}; }

    /* Each index other than 0, 1 and 2 selects `w`, so 3 is the fourth component and an index such
       as 7 reads or writes `w` too. */
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : axis == 2 ? z : w; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : axis == 2 ? z : w; }

    constexpr Vector4 operator-() const { return {-x, -y, -z, -w}; }
    constexpr Vector4 operator+(Vector4 other) const { return {x + other.x, y + other.y, z + other.z, w + other.w}; }
    constexpr Vector4 operator-(Vector4 other) const { return {x - other.x, y - other.y, z - other.z, w - other.w}; }
    constexpr Vector4 operator*(float factor) const { return {x * factor, y * factor, z * factor, w * factor}; }
    constexpr Vector4 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor, w / divisor}; }

    constexpr Vector3 XYZ() const { return {x, y, z}; }
    constexpr float SquaredLength() const { return x * x + y * y + z * z + w * w; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

template <>
inline constexpr bool kIsVector<Vector4> = true;

/* Has no tolerance, unlike `==`, so even a difference in the last bit of `w` counts. */
constexpr bool Identical(Vector4 a, Vector4 b) { return Identical(a.XYZ(), b.XYZ()) && a.w == b.w; }
constexpr float Dot(Vector4 a, Vector4 b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
