#pragma once

#include <cmath>
#include <limits>
#include <numbers>
#include <type_traits>

/// Angles are in degrees.
namespace Maths {

inline constexpr float kPi = std::numbers::pi_v<float>;
inline constexpr float kDegreesToRadians = kPi / 180;
inline constexpr float kRadiansToDegrees = 180 / kPi;
inline constexpr float kInfinity = std::numeric_limits<float>::infinity();

/// `==` treats two vectors as equal if their difference is shorter than this. `Normalized` returns zero for a vector
/// that is shorter than this.
inline constexpr float kVectorTolerance = 1e-5f;

/// Unlike std::clamp, accepts `low` > `high`. The result is then `low` for a value below `low`, otherwise `high`.
template <typename T>
constexpr T Clamp(T value, std::type_identity_t<T> low, std::type_identity_t<T> high) {
    return value < low ? low : value > high ? high : value;
}

constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
constexpr float Mix(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return Mix(from, to, Clamp01(t)); }

/// Returns the `t` in 0..1 for which `Lerp(from, to, t)` is closest to `value`. Returns 0 if `from` equals `to`.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

/// Returns 1 for zero.
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

/// True if the difference is less than a millionth of the larger absolute value. Also true if both values are 0.
bool Approximately(float a, float b);

// The following conversions clamp to the range of int, and return 0 for NaN.

int TruncateToInt(float value);
/// Rounds halves to the nearest even number.
int RoundToInt(float value);
int FloorToInt(float value);
int CeilToInt(float value);

/// Wraps `value` into 0..length. Returns 0 if `length` is 0.
float Repeat(float value, float length);

/// Rises from 0 to `length` and falls back to 0, repeatedly, while `value` grows.
float BackAndForth(float value, float length);

/// Returns `to` minus `from`, wrapped to -180..180.
float ShortestTurn(float from, float to);

float MoveTowards(float current, float target, float maxStep);

/// Like `Lerp`, but starts and ends slowly.
float SmoothStep(float from, float to, float t);

/// Moves `current` towards `target` like a critically damped spring: smoothly and without overshooting. From rest,
/// `current` covers about 60% of the distance in `smoothTime`, and 90% in twice that time. Pass the same `velocity`
/// variable in each call.
float SpringTowards(float current, float target, float& velocity, float smoothTime, float deltaTime);

}  // namespace Maths
