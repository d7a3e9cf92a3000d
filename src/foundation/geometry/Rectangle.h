#pragma once

#include <array>

#include "engine/maths/Vector3.h"

/// A rectangle in the xy plane for UI, or in the xz plane for the ground.
class Rectangle {
public:
    Rectangle() = default;
    /// Accepts any two opposite corners.
    Rectangle(Vector3 point0, Vector3 point1, bool isUI);

    /// Also true for points on the border.
    bool Contains(Vector3 point) const;
    /// Returns the corners in their order around the edge, starting with the smallest coordinates.
    std::array<Vector3, 4> CalcVertices() const;

    bool isUI = false;
    Vector3 Min;
    Vector3 Max;
};
