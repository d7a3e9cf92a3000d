#pragma once

#include <vector>

struct CurveKey {
    float time = 0;
    float value = 0;

    /// The slopes of the curve before and after the key. If `outTangent` or the next key's `inTangent` is infinite, the
    /// curve keeps this key's value until the next key.
    float inTangent = 0;
    float outTangent = 0;

    bool operator==(const CurveKey&) const = default;
};

/// A cubic Hermite spline. The value is constant before the first key and after the last.
struct Curve {
    /// Sorted by time.
    std::vector<CurveKey> keys;

    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    /// The slope is 0 at both ends.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    /// Returns 0 if there are no keys.
    float Evaluate(float time) const;

    float EndTime() const { return keys.empty() ? 0 : keys.back().time; }

    bool operator==(const Curve&) const = default;
};
