#pragma once

#include <array>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector4.h"

/// Transforms column vectors. Stored column by column, as in OpenGL.
struct Matrix4 {
    std::array<Vector4, 4> columns{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}};

    static constexpr Matrix4 Identity() { return {}; }

    /// Scales, then rotates, then translates.
    static Matrix4 Compose(Vector3 position, Quaternion rotation, Vector3 scale);

    /// Projects view space to OpenGL's clip space. In view space, the camera looks along +z. After the division by w,
    /// the depth is -1 at the near plane and 1 at the far plane.
    static Matrix4 Perspective(float verticalFieldOfView, float aspect, float near, float far);
    /// Projects between the same spaces as `Perspective`.
    static Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far);

    constexpr float& At(int row, int column) { return columns[column][row]; }
    constexpr float At(int row, int column) const { return columns[column][row]; }
    const float* Data() const { return &columns[0].x; }
    constexpr Vector3 Translation() const { return columns[3].XYZ(); }

    constexpr Vector4 operator*(Vector4 v) const {
        return columns[0] * v.x + columns[1] * v.y + columns[2] * v.z + columns[3] * v.w;
    }

    /// Returns the transformation that applies `first`, then this matrix.
    constexpr Matrix4 operator*(const Matrix4& first) const {
        const Matrix4& self = *this;
        return {{self * first.columns[0], self * first.columns[1], self * first.columns[2], self * first.columns[3]}};
    }

    /// Ignores the translation.
    constexpr Vector3 TransformVector(Vector3 v) const {
        return columns[0].XYZ() * v.x + columns[1].XYZ() * v.y + columns[2].XYZ() * v.z;
    }

    /// Does not divide by w. For projections, use `ProjectPoint`.
    constexpr Vector3 TransformPoint(Vector3 point) const { return TransformVector(point) + Translation(); }

    /// Transforms and divides by w. Returns zero if w is 0.
    Vector3 ProjectPoint(Vector3 point) const;

    /// Returns all zeros if there is no inverse, for example with a scale of 0.
    Matrix4 Inverse() const;
    Matrix4 Transposed() const;
};

bool Identical(const Matrix4& a, const Matrix4& b);
