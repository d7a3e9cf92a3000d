#pragma once

#include <array>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector4.h"

/// A transformation of column vectors; the default changes nothing. Stored column by column, as OpenGL wants it.
struct Matrix4 {
    std::array<Vector4, 4> columns{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}};

    static constexpr Matrix4 Identity() { return {}; }

    /// Scales, then rotates, then moves.
    static Matrix4 Compose(Vector3 position, Quaternion rotation, Vector3 scale);

    /// Projects a view space that looks along +z, like every object, into OpenGL's clip space: depth -1 at the near
    /// plane and 1 at the far one. The view matrix is therefore simply the inverse of the camera's placement.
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

    /// The transformation that applies `first` and then this one.
    constexpr Matrix4 operator*(const Matrix4& first) const {
        const Matrix4& self = *this;
        return {{self * first.columns[0], self * first.columns[1], self * first.columns[2], self * first.columns[3]}};
    }

    /// Rotates and scales, but does not move.
    constexpr Vector3 TransformVector(Vector3 v) const {
        return columns[0].XYZ() * v.x + columns[1].XYZ() * v.y + columns[2].XYZ() * v.z;
    }

    /// For placements; a projection needs ProjectPoint.
    constexpr Vector3 TransformPoint(Vector3 point) const { return TransformVector(point) + Translation(); }

    /// Transforms and divides by w; zero for a point in the plane of the eye.
    Vector3 ProjectPoint(Vector3 point) const;

    /// All zeros if there is no inverse, as with a scale of 0.
    Matrix4 Inverse() const;
    Matrix4 Transposed() const;
};

bool Identical(const Matrix4& a, const Matrix4& b);
