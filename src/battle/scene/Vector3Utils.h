#pragma once

#include <vector>

#include "engine/maths/Vector3.h"

/// Distances and directions between points. If `isContainY` is false, the height (y) is ignored.
class Vector3Utils {
public:
    /// Returns the squared distance without the height.
    static constexpr float SquaredGroundDistance(Vector3 a, Vector3 b) {
        return (a.x - b.x) * (a.x - b.x) + (a.z - b.z) * (a.z - b.z);
    }

    static float GetVector3Dis(Vector3 a, Vector3 b, bool isContainY, bool disSquare);
    /// Returns the vector from `a` to `b`. If `isNormalized` is true, its length is 1, or 0 if the points are too close
    /// to each other.
    static Vector3 GetVector3Dir(Vector3 a, Vector3 b, bool isContainY, bool isNormalized);
    static float GetVector3Dot(Vector3 a, Vector3 b, bool isContainY);
    static constexpr Vector3 CopyVector3(Vector3 v) { return v; }
    /// Stores the midpoint in `ArmyConfig::REAL_CENTER_POS`.
    static void UpdateCenterPosBetweenToArmy(Vector3 a, Vector3 b);
    /// Returns 100 points of a cubic curve from `start` to `end`, without `end` itself. The curve leaves `start` in the
    /// direction of `offset`.
    static std::vector<Vector3> BasselLineToos(Vector3 start, Vector3 end, Vector3 offset);
};
