#pragma once

#include <vector>

#include "engine/maths/Vector3.h"

/// The distances and directions of the battle, which mostly ignore height.
class Vector3Utils {
public:
    /// What every range and nearest-target test compares.
    static constexpr float SquaredGroundDistance(Vector3 a, Vector3 b) {
        return (a.x - b.x) * (a.x - b.x) + (a.z - b.z) * (a.z - b.z);
    }

    static float GetVector3Dis(Vector3 a, Vector3 b, bool isContainY, bool disSquare);
    /// From `a` to `b`. Normalized, it is zero where the two are too close to have a direction.
    static Vector3 GetVector3Dir(Vector3 a, Vector3 b, bool isContainY, bool isNormalized);
    static float GetVector3Dot(Vector3 a, Vector3 b, bool isContainY);
    static constexpr Vector3 CopyVector3(Vector3 v) { return v; }
    /// Stores the midpoint in `ArmyConfig::REAL_CENTER_POS`.
    static void UpdateCenterPosBetweenToArmy(Vector3 a, Vector3 b);
    /// 100 points of the cubic curve that leaves `start` along `offset`; `end` itself is not among them.
    static std::vector<Vector3> BasselLineToos(Vector3 start, Vector3 end, Vector3 offset);
};
