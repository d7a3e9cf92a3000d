/*
 * Measures distances and directions with or without the height, and samples curves. The distance
 * is built on the direction, so both treat the height alike.
 */
#include "battle/scene/Vector3Utils.h"

#include "battle/armies/ArmyConfig.h"
#include "engine/maths/VectorMaths.h"

float Vector3Utils::GetVector3Dis(Vector3 a, Vector3 b, bool isContainY, bool disSquare) {
    // The swapped points do not matter, because squaring removes the sign.
    const float squared = GetVector3Dir(b, a, isContainY, /*isNormalized=*/false).SquaredLength();
    return disSquare ? squared : std::sqrt(squared);
}

Vector3 Vector3Utils::GetVector3Dir(Vector3 a, Vector3 b, bool isContainY, bool isNormalized) {
    const Vector3 way{b.x - a.x, isContainY ? b.y - a.y : 0, b.z - a.z};
    return isNormalized ? way.Normalized() : way;
}

float Vector3Utils::GetVector3Dot(Vector3 a, Vector3 b, bool isContainY) {
    return a.z * b.z + (a.x * b.x + (isContainY ? a.y * b.y : 0));
}

void Vector3Utils::UpdateCenterPosBetweenToArmy(Vector3 a, Vector3 b) { ArmyConfig::REAL_CENTER_POS = (a + b) / 2; }

std::vector<Vector3> Vector3Utils::BasselLineToos(Vector3 start, Vector3 end, Vector3 offset) {
    constexpr int kPointCount = 100;
    std::vector<Vector3> points;
    for (int index = 0; index < kPointCount; ++index) {
        // The last value is 0.99, which is why `end` is not reached.
        const float t = static_cast<float>(index) / kPointCount;
        const Vector3 first = Lerp(start, start + offset, t);
        const Vector3 second = Lerp(start + offset, start + offset * 2, t);
        const Vector3 third = Lerp(start + offset * 2, end, t);
        // Repeated interpolation between four control points. On one axis, with start 0, offset 3,
        // end 12 and t = 0.5, the inner values are 1.5, 4.5 and 9, then 3 and 6.75, and the point
        // is 4.875.
        points.push_back(Lerp(Lerp(first, second, t), Lerp(second, third, t), t));
    }
    return points;
}
