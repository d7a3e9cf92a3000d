#pragma once

#include <array>

#include "engine/maths/Vector3.h"

/// An upright box that is tested on x and y in UI space, or on x and z on the ground.
class Rectangle {
public:
    Rectangle() = default;
    /// From any two opposite corners.
    Rectangle(Vector3 point0, Vector3 point1, bool isUI);

    /// The borders are inside.
    bool Contains(Vector3 point) const;
    /// The corners in order around the edge, starting at the smallest.
    std::array<Vector3, 4> CalcVertices() const;

    bool isUI = false;
    Vector3 Min;
    Vector3 Max;
};
