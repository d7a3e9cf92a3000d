/*
 * A pair of floats with the arithmetic for 2D points, directions and sizes, where y points up. The
 * operators return new values, and only the non-const index operator gives write access to a
 * component.
 */
#pragma once

#include "engine/maths/VectorMaths.h"

struct Vector2 {
    /* `MathsCodec` copies the struct bit by bit to and from [x, y], so the order of the fields is
       part of the content format. */
    float x = 0;
    float y = 0;

    static constexpr Vector2 Zero() { return {}; }
    static constexpr Vector2 One() { return {1, 1}; }
    static constexpr Vector2 Right() { return {1, 0}; }
    static constexpr Vector2 Left() { return {-1, 0}; }
    static constexpr Vector2 Up() { return {0, 1}; }
    static constexpr Vector2 Down() { return {0, -1}; }

    /* Every index other than 0 selects y. */
    constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : y; }

    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vector2 operator/(float divisor) const { return {x / divisor, y / divisor}; }

    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }

    Vector2 Normalized() const {
        const float length = Length();
        /* Avoids 0 / 0 for a zero vector. (3, 4) has length 5 and gives (0.6, 0.8). */
        return length < Maths::kVectorTolerance ? Zero() : *this / length;
    }
};

template <>
inline constexpr bool kIsVector<Vector2> = true;

/* Exact, without a tolerance. NaN is not identical to itself, but 0 and -0 are identical. */
constexpr bool Identical(Vector2 a, Vector2 b) { return a.x == b.x && a.y == b.y; }
constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr Vector2 Scale(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
constexpr Vector2 Min(Vector2 a, Vector2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
constexpr Vector2 Max(Vector2 a, Vector2 b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }
