#pragma once

#include "engine/maths/Vector3.h"

/// Numbers, angles in degrees, and geometry on the ground.
namespace Qelt::Common {

bool FloatEqual(float a, float b, float tolerance = std::numeric_limits<float>::denorm_min());

/// Whether the value lies between the bounds, both included, in whichever order they come.
bool IsClamp(int value, int minValue, int maxValue);

/// The same angle from 0 up to, but not including, 360.
float SimplifyDegree_360(float degreeValue);

/// The angle in -90..90 that has the same sine.
float SimplifyDegree_90(float degreeValue);

/// Turns by at most `maxDelta` along the shorter way round.
float DegreeTowards(float from, float to, float maxDelta);

struct CircleCrossings {
    /// A tangent counts twice.
    int count = 0;

    /// In order from the segment's start, at height 0. Those beyond `count` are zero.
    Vector3 ptInter1;
    Vector3 ptInter2;
};

/// Where a segment crosses a circle, seen from above. `Radius2` is the radius itself, not its square.
CircleCrossings LineInterCircle(Vector3 ptStart, Vector3 ptEnd, Vector3 ptCenter, double Radius2);

}  // namespace Qelt::Common
