/*
 * Creates, combines and interpolates rotations stored as quaternions of length 1. `q` and `-q` are
 * the same rotation, so `Blend` and `Angle` both ignore the overall sign. Several functions
 * compute a quaternion of arbitrary length first and leave the scaling to `Normalized`. `Slerp`
 * and `RotateTowards` build on `Angle` and `Blend`.
 */
#include "engine/maths/Quaternion.h"

namespace {

Quaternion Blend(Quaternion a, float weightA, Quaternion b, float weightB) {
    // Negating one side keeps its rotation but makes the blend take the shorter way.
    if (Dot(a, b) < 0) weightB = -weightB;
    const Quaternion sum{a.x * weightA + b.x * weightB, a.y * weightA + b.y * weightB, a.z * weightA + b.z * weightB,
                         a.w * weightA + b.w * weightB};
    return sum.Normalized();
}

/// Returns the rotation that turns the x, y and z axes to these directions. The four formulas are equivalent. The
/// conditions choose one that does not divide by a length close to zero.
Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward) {
    Quaternion scaled;
    // Each branch yields the quaternion times a common factor, which `Normalized` removes. A half
    // turn about y has trace -1 and takes the third branch: {0, 4, 0, 0} becomes y = 1.
    if (const float trace = right.x + up.y + forward.z; trace > 0) {
        scaled = {up.z - forward.y, forward.x - right.z, right.y - up.x, 1 + trace};
    } else if (right.x >= up.y && right.x >= forward.z) {
        scaled = {1 + right.x - up.y - forward.z, right.y + up.x, right.z + forward.x, up.z - forward.y};
    } else if (up.y >= forward.z) {
        scaled = {right.y + up.x, 1 + up.y - right.x - forward.z, up.z + forward.y, forward.x - right.z};
    } else {
        scaled = {right.z + forward.x, up.z + forward.y, 1 + forward.z - right.x - up.y, right.y - up.x};
    }
    return scaled.Normalized();
}

/// Converts an angle to degrees in 0..360. Slightly negative angles are rounding errors and become 0, not almost 360.
float ToPositiveDegrees(double radians) {
    const double degrees = radians * 180 / std::numbers::pi;
    return static_cast<float>(degrees < -1e-4 ? degrees + 360 : std::max(0.0, degrees));
}

}  // namespace

Quaternion Quaternion::Euler(Vector3 angles) {
    return AngleAxis(angles.y, Vector3::Up()) * AngleAxis(angles.x, Vector3::Right()) *
           AngleAxis(angles.z, Vector3::Forward());
}

Quaternion Quaternion::AngleAxis(float angle, Vector3 axis) {
    // Without this, a zero axis would give {0, 0, 0, cos}, which does not have length 1.
    if (axis == Vector3::Zero()) return {};
    const float half = angle * Maths::kDegreesToRadians / 2;
    const Vector3 part = axis.Normalized() * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    from = from.Normalized();
    to = to.Normalized();
    // The cross product has the length of the sine. Together with 1 + cosine, it points to the
    // quaternion of the half angle, so no trigonometry is needed. If a direction is zero, the
    // result is the identity.
    if (const float cosine = Dot(from, to); cosine > -0.999999f) {
        const Vector3 axis = Cross(from, to);
        return Quaternion{axis.x, axis.y, axis.z, 1 + cosine}.Normalized();
    }
    // For opposite directions, the sum above vanishes and any perpendicular axis will do. The
    // helper axis is y if `from` is nearly along x, because the cross product would otherwise be
    // too short.
    return AngleAxis(180, Cross(from, std::abs(from.x) < 0.9f ? Vector3::Right() : Vector3::Up()));
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    forward = forward.Normalized();
    const Vector3 right = Cross(up, forward).Normalized();
    // `up` is parallel to `forward`, or one of them is zero, so `up` cannot determine the roll.
    if (right == Vector3::Zero()) return FromTo(Vector3::Forward(), forward);
    return FromAxes(right, Cross(forward, right), forward);
}

Vector3 Quaternion::EulerAngles() const {
    const double qx = x, qy = y, qz = z, qw = w;
    const double sinPitch = 2 * (qw * qx - qy * qz);
    const double sinYaw = 2 * (qw * qy + qx * qz);
    const double cosYaw = qw * qw - qx * qx - qy * qy + qz * qz;
    // Never negative, so the pitch stays within 90 degrees of level, and `ToPositiveDegrees` maps
    // -30 to 330.
    const double cosPitch = std::hypot(sinYaw, cosYaw);
    const float pitch = ToPositiveDegrees(std::atan2(sinPitch, cosPitch));

    // If the rotated z axis points straight up or down, yaw and roll rotate about the same axis. Roll is then set to 0.
    if (cosPitch < 1e-5) {
        // The z axis has no horizontal part left here, so the yaw is taken from the rotated x
        // axis.
        const double yaw = std::atan2(2 * (qw * qy - qx * qz), qw * qw + qx * qx - qy * qy - qz * qz);
        return {pitch, ToPositiveDegrees(yaw), 0};
    }
    const double roll = std::atan2(2 * (qw * qz + qx * qy), qw * qw - qx * qx + qy * qy - qz * qz);
    return {pitch, ToPositiveDegrees(std::atan2(sinYaw, cosYaw)), ToPositiveDegrees(roll)};
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    if (length == 0) return {};
    return {x / length, y / length, z / length, w / length};
}

Quaternion Quaternion::operator*(Quaternion first) const {
    return {
        w * first.x + x * first.w + y * first.z - z * first.y, w * first.y + y * first.w + z * first.x - x * first.z,
        w * first.z + z * first.w + x * first.y - y * first.x, w * first.w - x * first.x - y * first.y - z * first.z};
}

float Angle(Quaternion a, Quaternion b) {
    const float cosine = std::abs(Dot(a, b));
    // Rounding can push the cosine above 1, where `acos` returns NaN.
    return cosine > 0.999999f ? 0 : 2 * std::acos(cosine) * Maths::kRadiansToDegrees;
}

Quaternion Lerp(Quaternion from, Quaternion to, float t) {
    t = Maths::Clamp01(t);
    return Blend(from, 1 - t, to, t);
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    const float arc = Angle(from, to) * Maths::kDegreesToRadians / 2;
    // Both sine weights would be 0, and `Blend` would return the identity.
    if (arc == 0) return Lerp(from, to, t);
    t = Maths::Clamp01(t);
    // The usual division by sin(arc) is not needed, because `Blend` normalizes.
    return Blend(from, std::sin((1 - t) * arc), to, std::sin(t * arc));
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float maxAngle) {
    const float angle = Angle(from, to);
    // With 90 degrees to go and a `maxAngle` of 30, `t` is 1/3. `Slerp` clamps larger steps, so
    // the result does not pass `to`.
    return angle == 0 ? to : Slerp(from, to, maxAngle / angle);
}
