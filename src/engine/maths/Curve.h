#pragma once

#include <vector>

struct CurveKey {
    float time = 0;
    float value = 0;

    /// Slopes in value per time. An infinite one holds the earlier key's value until the later key.
    float inTangent = 0;
    float outTangent = 0;

    bool operator==(const CurveKey&) const = default;
};

/// A cubic Hermite spline through its keys, level before the first and after the last.
struct Curve {
    /// In order of time.
    std::vector<CurveKey> keys;

    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    /// Follows 3t² - 2t³.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    /// 0 for a curve without keys.
    float Evaluate(float time) const;

    /// The time of the last key; 0 without keys.
    float EndTime() const { return keys.empty() ? 0 : keys.back().time; }

    bool operator==(const Curve&) const = default;
};
