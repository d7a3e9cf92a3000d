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

/// A cubic Hermite spline. Before the first key and after the last it is constant.
struct Curve {
    /// Sorted by time.
    std::vector<CurveKey> keys;

    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    /// Follows 3t² - 2t³.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    /// Returns 0 if there are no keys.
    float Evaluate(float time) const;

    /// The time of the last key, or 0.
    float EndTime() const { return keys.empty() ? 0 : keys.back().time; }

    bool operator==(const Curve&) const = default;
};
