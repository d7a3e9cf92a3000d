#pragma once

#include <cmath>
#include <limits>
#include <numbers>
#include <type_traits>

/// Single-precision helpers. Angles are in degrees unless a name says otherwise.
namespace Maths {

inline constexpr float kPi = std::numbers::pi_v<float>;
inline constexpr float kDegreesToRadians = kPi / 180;
inline constexpr float kRadiansToDegrees = 180 / kPi;
inline constexpr float kInfinity = std::numeric_limits<float>::infinity();

/// Vectors closer than this are equal, and a shorter one has no direction.
inline constexpr float kVectorTolerance = 1e-5f;

/// Unlike std::clamp this accepts low > high: the lower bound is tried first.
template <typename T>
constexpr T Clamp(T value, std::type_identity_t<T> low, std::type_identity_t<T> high) {
    return value < low ? low : value > high ? high : value;
}

constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
constexpr float Mix(float from, float to, float t) { return from + (to - from) * t; }
constexpr float Lerp(float from, float to, float t) { return Mix(from, to, Clamp01(t)); }

/// Where `value` lies between the two, in 0..1; 0 if they are equal.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

/// Zero counts as positive.
constexpr float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

/// Equal but for rounding: within a millionth of the larger magnitude.
bool Approximately(float a, float b);

/// Defined for every float: saturates, and NaN gives 0.
int TruncateToInt(float value);
/// Halves round to the even neighbour. Saturates, and NaN gives 0.
int RoundToInt(float value);
/// Saturates, and NaN gives 0.
int FloorToInt(float value);
/// Saturates, and NaN gives 0.
int CeilToInt(float value);

/// Wraps into 0..length; a length of 0 gives 0.
float Repeat(float value, float length);

/// Runs from 0 to `length` and back as `value` grows.
float BackAndForth(float value, float length);

/// The shorter turn between two angles, in -180..180.
float ShortestTurn(float from, float to);

float MoveTowards(float current, float target, float maxStep);

/// Interpolates along 3t² - 2t³.
float SmoothStep(float from, float to, float t);

/// One step of a critically damped spring that takes about `smoothTime` to arrive and never overshoots.
/// `velocity` is its state between calls.
float SpringTowards(float current, float target, float& velocity, float smoothTime, float deltaTime);

}  // namespace Maths
