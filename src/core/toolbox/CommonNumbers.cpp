/*
 * Compares numbers, folds angles and intersects a segment with a circle, without shared state. The
 * other angle functions build on the fold to 360 degrees, so they accept angles of several turns.
 * The intersection ignores heights and works with distances along the segment.
 */
#include "core/toolbox/CommonNumbers.h"

namespace Qelt::Common {

bool FloatEqual(float a, float b, float tolerance) { return std::abs(b - a) <= tolerance; }

bool IsClamp(int value, int minValue, int maxValue) {
    return value >= std::min(minValue, maxValue) && value <= std::max(minValue, maxValue);
}

float SimplifyDegree_360(float degreeValue) {
    // fmod keeps the sign, so -30 stays -30 here and becomes 330 in the next step.
    const float remainder = std::fmod(degreeValue, 360.0f);
    const float folded = remainder < 0 ? remainder + 360 : remainder;
    return folded == 360 ? 0 : folded;  // A tiny negative remainder plus 360 is rounded to 360.
}

float SimplifyDegree_90(float degreeValue) {
    const float folded = SimplifyDegree_360(degreeValue);
    if (folded > 270) return folded - 360;
    return folded > 90 ? 180 - folded : folded;
}

float DegreeTowards(float from, float to, float maxDelta) {
    from = SimplifyDegree_360(from);
    to = SimplifyDegree_360(to);
    const float step = Maths::Sign(to - from) * maxDelta;
    const float direct = std::abs(to - from);
    if (direct <= 180) return maxDelta > direct ? to : from + step;
    // From 350 to 10 by 5, `direct` is 340 and `step` is -5; subtracting it goes the short way, to
    // 355.
    return maxDelta > 360 - direct ? to : SimplifyDegree_360(from - step);
}

CircleCrossings LineInterCircle(Vector3 ptStart, Vector3 ptEnd, Vector3 ptCenter, double Radius2) {
    constexpr float kEndTolerance = 0.0001f;
    const float length = Distance(ptStart.XZ(), ptEnd.XZ());
    if (length == 0) return {};

    const Vector2 direction = (ptEnd - ptStart).XZ() / length;
    const Vector2 toCenter = (ptCenter - ptStart).XZ();
    const double nearest = Dot(toCenter, direction);
    // The square of half the chord. From (0, 0) to (10, 0), with the centre at (5, 3) and radius
    // 5, it is 25 - 34 + 25 = 16, so the crossings lie 1 and 9 along.
    const double discriminant = Radius2 * Radius2 - toCenter.SquaredLength() + nearest * nearest;
    if (discriminant < 0) return {};

    CircleCrossings crossings;
    for (const double along : {nearest - std::sqrt(discriminant), nearest + std::sqrt(discriminant)}) {
        // The tolerance keeps crossings that rounding has put just outside the ends.
        if (along > -kEndTolerance && along - length < kEndTolerance) {
            const Vector2 point = ptStart.XZ() + direction * static_cast<float>(along);
            (crossings.count++ == 0 ? crossings.ptInter1 : crossings.ptInter2) = {point.x, 0, point.y};
        }
    }
    return crossings;
}

}  // namespace Qelt::Common
