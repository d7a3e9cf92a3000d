#pragma once

#include "engine/maths/Vector3.h"

/// Helpers for numbers, angles in degrees, and geometry on the ground.
namespace Qelt::Common {

bool FloatEqual(float a, float b, float tolerance = std::numeric_limits<float>::denorm_min());

/// True if the value is between the bounds, inclusive. The bounds may be in any order.
bool IsClamp(int value, int minValue, int maxValue);

/// Returns the equivalent angle from 0 up to, but not including, 360.
float SimplifyDegree_360(float degreeValue);

/// Returns the angle from -90 to 90 that has the same sine.
float SimplifyDegree_90(float degreeValue);

/// Turns `from` towards `to` in the shorter direction, by at most `maxDelta`.
float DegreeTowards(float from, float to, float maxDelta);

struct CircleCrossings {
    /// The number of intersections, from 0 to 2. A point where the segment only touches the circle counts twice.
    int count = 0;

    /// The intersections, in order from the segment's start, with height 0. Intersections that do not exist are zero.
    Vector3 ptInter1;
    Vector3 ptInter2;
};

/// Returns the intersections of a segment and a circle on the ground. `Radius2` is the radius, not its square.
CircleCrossings LineInterCircle(Vector3 ptStart, Vector3 ptEnd, Vector3 ptCenter, double Radius2);

}  // namespace Qelt::Common
