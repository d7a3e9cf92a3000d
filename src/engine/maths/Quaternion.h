#pragma once

#include "engine/maths/Vector3.h"

/// A rotation. Angles are in degrees.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    static constexpr Quaternion Identity() { return {}; }

    /// Rotates about z, then x, then y.
    static Quaternion Euler(Vector3 angles);
    static Quaternion Euler(float x, float y, float z) { return Euler({x, y, z}); }
    static Quaternion AngleAxis(float angle, Vector3 axis);

    /// The shortest rotation from one direction to another.
    static Quaternion FromTo(Vector3 from, Vector3 to);

    /// Turns z to `forward`, and y as close to `up` as possible. Returns the identity if `forward` is zero.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up());

    /// Returns the angles for `Euler`, in 0..360.
    Vector3 EulerAngles() const;
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }

    /// Returns the identity if all components are zero.
    Quaternion Normalized() const;

    /// Returns the rotation that applies `first`, then this rotation.
    Quaternion operator*(Quaternion first) const;
    Quaternion& operator*=(Quaternion first) { return *this = *this * first; }

    constexpr Vector3 operator*(Vector3 v) const {
        const Vector3 axis{x, y, z};
        const Vector3 across = Cross(axis, v) * 2;
        return v + across * w + Cross(axis, across);
    }
};

constexpr float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
constexpr bool Identical(Quaternion a, Quaternion b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

/// True if the rotations differ by less than about 0.16 degrees. False for a quaternion and its negative, although both
/// are the same rotation.
constexpr bool operator==(Quaternion a, Quaternion b) { return Dot(a, b) > 0.999999f; }

/// The angle between two rotations, in 0..180.
float Angle(Quaternion a, Quaternion b);

/// Takes the shorter way and clamps `t`. Faster than `Slerp`, but the speed of rotation is not constant.
Quaternion Lerp(Quaternion from, Quaternion to, float t);
/// Takes the shorter way at constant speed, and clamps `t`.
Quaternion Slerp(Quaternion from, Quaternion to, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float maxAngle);
