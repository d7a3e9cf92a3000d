/*
 * Scalar helpers to compare floats, convert them to int, wrap them and move them towards a target.
 * The int conversions all end in `TruncateToInt`, and `BackAndForth` and `ShortestTurn` build on
 * `Repeat`.
 */
#include "engine/maths/Maths.h"

#include <algorithm>

namespace Maths {

bool Approximately(float a, float b) {
    const float relative = 1e-6f * std::max(std::abs(a), std::abs(b));
    // The second limit keeps the strict `<` true when both values are 0.
    return std::abs(a - b) < std::max(relative, 8 * std::numeric_limits<float>::denorm_min());
}

int TruncateToInt(float value) {
    if (std::isnan(value)) return 0;
    // Clamps as double, because INT_MAX as a float rounds up to 2147483648, which would overflow
    // the cast.
    return static_cast<int>(Clamp<double>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

int RoundToInt(float value) { return TruncateToInt(std::nearbyint(value)); }
int FloorToInt(float value) { return TruncateToInt(std::floor(value)); }
int CeilToInt(float value) { return TruncateToInt(std::ceil(value)); }

float Repeat(float value, float length) {
    if (length == 0) return 0;
    // `floor` makes negative values wrap upwards: -30 with length 360 gives 330. The clamp removes
    // rounding errors.
    return Clamp(value - std::floor(value / length) * length, 0, length);
}

float BackAndForth(float value, float length) { return length - std::abs(Repeat(value, 2 * length) - length); }

float ShortestTurn(float from, float to) {
    // From 350 to 10, -340 wraps to 20.
    const float turn = Repeat(to - from, 360);
    return turn > 180 ? turn - 360 : turn;
}

float MoveTowards(float current, float target, float maxStep) {
    if (std::abs(target - current) <= maxStep) return target;
    return current + Sign(target - current) * maxStep;
}

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return Mix(from, to, t * t * (3 - 2 * t));
}

float SpringTowards(float current, float target, float& velocity, float smoothTime, float deltaTime) {
    const float stiffness = 2 / std::max(smoothTime, 1e-4f);
    const float decay = std::exp(-stiffness * deltaTime);
    const float offset = current - target;
    const float drift = (velocity + stiffness * offset) * deltaTime;
    const float newOffset = (offset + drift) * decay;
    // A change of sign means that the step passed the target.
    if (offset * newOffset < 0) {
        velocity = 0;
        return target;
    }
    velocity = (velocity - stiffness * drift) * decay;
    return target + newOffset;
}

}  // namespace Maths
