/*
 * Builds transformation and projection matrices and inverts them. Each column is the image of one
 * axis, and the last is the image of the origin, so `Compose` can fill them in directly.
 * `Orthographic` is a `Compose` without rotation, while `Perspective` also needs the bottom row.
 */
#include "engine/maths/Matrix4.h"

Matrix4 Matrix4::Compose(Vector3 position, Quaternion rotation, Vector3 scale) {
    return {{Vector4::FromXYZ(rotation * Vector3::Right() * scale.x, 0),
             Vector4::FromXYZ(rotation * Vector3::Up() * scale.y, 0),
             Vector4::FromXYZ(rotation * Vector3::Forward() * scale.z, 0), Vector4::FromXYZ(position, 1)}};
}

Matrix4 Matrix4::Perspective(float verticalFieldOfView, float aspect, float near, float far) {
    const float zoom = 1 / std::tan(verticalFieldOfView * Maths::kDegreesToRadians / 2);
    Matrix4 result;
    result.At(0, 0) = zoom / aspect;
    result.At(1, 1) = zoom;
    // The 1 copies the view depth to w, for the later division. With near 1 and far 3, the depth
    // is 2z - 3 over z: -1 at z = 1, and 1 at z = 3.
    result.columns[2] = {0, 0, (far + near) / (far - near), 1};
    result.columns[3] = {0, 0, -2 * far * near / (far - near), 0};
    return result;
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float near, float far) {
    const Vector3 scale{2 / (right - left), 2 / (top - bottom), 2 / (far - near)};
    const Vector3 center = Vector3{left + right, bottom + top, near + far} / 2;
    // Moves the centre of the box to 0. From left 0 to right 10, the scale is 0.2 and the offset
    // -1, so 10 maps to 1.
    return Compose(-Scale(center, scale), {}, scale);
}

Vector3 Matrix4::ProjectPoint(Vector3 point) const {
    const Vector4 projected = *this * Vector4::FromXYZ(point, 1);
    return projected.w == 0 ? Vector3::Zero() : projected.XYZ() / projected.w;
}

// The cofactors are computed from cross products of the columns' first three values. x, y, z and w are the bottom row.
Matrix4 Matrix4::Inverse() const {
    const Vector3 a = columns[0].XYZ(), b = columns[1].XYZ(), c = columns[2].XYZ(), d = columns[3].XYZ();
    const float x = columns[0].w, y = columns[1].w, z = columns[2].w, w = columns[3].w;
    const Vector3 s = Cross(a, b), t = Cross(c, d), u = a * y - b * x, v = c * w - d * z;

    // The divisor is the determinant. If it is 0, `factor` is not finite.
    const float factor = 1 / (Dot(s, v) + Dot(t, u));
    // Spelled out because a default `Matrix4` is the identity.
    if (!std::isfinite(factor)) return {{Vector4{}, Vector4{}, Vector4{}, Vector4{}}};

    const Matrix4 rows{{Vector4::FromXYZ(Cross(b, v) + t * y, -Dot(b, t)) * factor,
                        Vector4::FromXYZ(Cross(v, a) - t * x, Dot(a, t)) * factor,
                        Vector4::FromXYZ(Cross(d, u) + s * w, -Dot(d, s)) * factor,
                        Vector4::FromXYZ(Cross(u, c) - s * z, Dot(c, s)) * factor}};
    // The rows of the inverse were stored as columns.
    return rows.Transposed();
}

Matrix4 Matrix4::Transposed() const {
    Matrix4 result;
    for (int row = 0; row < 4; ++row) result.columns[row] = {At(row, 0), At(row, 1), At(row, 2), At(row, 3)};
    return result;
}

bool Identical(const Matrix4& a, const Matrix4& b) {
    return std::ranges::equal(a.columns, b.columns, [](Vector4 left, Vector4 right) { return Identical(left, right); });
}
