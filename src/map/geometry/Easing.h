#pragma once

#include "engine/maths/Maths.h"

/// Easing curves from `s` at t = 0 to `e` at t = 1. `t` is not clamped.
namespace Qelt::Map::Utils {

inline float EaseInQuad(float s, float e, float t) { return Maths::Mix(s, e, t * t); }
inline float EaseInCubic(float s, float e, float t) { return Maths::Mix(s, e, t * t * t); }
inline float EaseInQuart(float s, float e, float t) { return Maths::Mix(s, e, t * t * t * t); }
inline float EaseInQuint(float s, float e, float t) { return Maths::Mix(s, e, t * t * t * t * t); }

inline float EaseOutQuad(float s, float e, float t) { return Maths::Mix(s, e, EaseInQuad(1, 0, 1 - t)); }
inline float EaseOutCubic(float s, float e, float t) { return Maths::Mix(s, e, EaseInCubic(1, 0, 1 - t)); }
inline float EaseOutQuart(float s, float e, float t) { return Maths::Mix(s, e, EaseInQuart(1, 0, 1 - t)); }
/// Reaches only 99.9 % of the way to `e` at t = 1.
inline float EaseOutExpo(float s, float e, float t) { return Maths::Mix(s, e, 1 - std::exp2(-10 * t)); }

/// Maps `a` from the old range to the new one. The result is clamped to the new range.
inline float MapTo(float a, float oldMin, float oldMax, float newMin, float newMax) {
    return Maths::Mix(newMin, newMax, Maths::InverseLerp(oldMin, oldMax, a));
}

}  // namespace Qelt::Map::Utils
