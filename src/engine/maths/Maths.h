#pragma once

#include <cmath>
#include <limits>
#include <numbers>
#include <type_traits>

/// Single-precision helpers. Angles are in degrees unless the name says otherwise.
namespace Maths {

inline constexpr float kPi = std::numbers::pi_v<float>;
inline constexpr float kDegreesToRadians = kPi / 180;
inline constexpr float kRadiansToDegrees = 180 / kPi;
inline constexpr float kInfinity = std::numeric_limits<float>::infinity();

/// Two vectors are equal if their difference is shorter than this. A vector that is shorter than this has no direction.
inline constexpr float kVectorTolerance = 1e-5f;

/// Unlike std::clamp, this accepts low > high; a value below `low` then gives `low`.
template <typename T>
constexpr T Clamp(T value, std::type_identity_t<T> low, std::type_identity_t<T> high) {
    return value < low ? low : value > high ? high : value;
}

constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
constexpr float Mix(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return Mix(from, to, Clamp01(t)); }

/// Returns the position of `value` between `from` and `to`, clamped to 0..1; 0 if `from` equals `to`.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

/// Returns 1 for zero.
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

/// True if the difference is less than a millionth of the larger magnitude, or if both values are 0.
bool Approximately(float a, float b);

/// Valid for every float: clamps to the range of int, and returns 0 for NaN.
int TruncateToInt(float value);
/// Rounds halves to the even neighbour. Clamps to the range of int, and returns 0 for NaN.
int RoundToInt(float value);
/// Clamps to the range of int, and returns 0 for NaN.
int FloorToInt(float value);
/// Clamps to the range of int, and returns 0 for NaN.
int CeilToInt(float value);

/// Wraps `value` into 0..length. Returns 0 if `length` is 0.
float Repeat(float value, float length);

/// Rises from 0 to `length` and falls back to 0, repeatedly, while `value` grows.
float BackAndForth(float value, float length);

/// Returns the difference of two angles in -180..180.
float ShortestTurn(float from, float to);

float MoveTowards(float current, float target, float maxStep);

/// Interpolates along 3t² - 2t³.
float SmoothStep(float from, float to, float t);

/// Moves `current` towards `target` like a critically damped spring: smoothly and without overshooting. From rest,
/// `current` covers about 60% of the distance in `smoothTime`, and 90% in twice that time. Keep `velocity` between
/// calls.
float SpringTowards(float current, float target, float& velocity, float smoothTime, float deltaTime);

}  // namespace Maths
