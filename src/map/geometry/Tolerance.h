/*
 * Compares floats and vectors with a tolerance, and tests values for infinity and NaN. The
 * comparisons overlap: a difference of exactly `esp` counts both as approximately equal and as
 * greater or less. A NaN operand makes these comparisons false, so it has to be caught with the
 * finiteness tests.
 */
#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"

namespace Qelt::Map::Utils {

inline constexpr float kTolerance = 0.0001f;

inline bool Approximately(float a, float b, float esp = kTolerance) { return std::abs(a - b) <= esp; }
inline bool Approximately(Vector3 a, Vector3 b, float esp = kTolerance) {
    return Approximately(a.x, b.x, esp) && Approximately(a.y, b.y, esp) && Approximately(a.z, b.z, esp);
}

inline bool GT(float a, float b, float esp = kTolerance) { return a - b >= esp; }
inline bool LT(float a, float b, float esp = kTolerance) { return b - a >= esp; }
// Holds down to about `b - esp`: with the default tolerance, 0.99995 still counts as at least 1.
inline bool GE(float a, float b, float esp = kTolerance) { return Approximately(a, b, esp) || GT(a, b, esp); }
inline bool LE(float a, float b, float esp = kTolerance) { return Approximately(a, b, esp) || LT(a, b, esp); }

/// Despite its name, the same as `GT`.
inline bool GTE(float a, float b, float esp) { return GT(a, b, esp); }
/// Despite its name, the same as `LT`.
inline bool LTE(float a, float b, float esp) { return LT(a, b, esp); }

inline bool IsNotDefaultRotationOrScale(Quaternion rotation, Vector3 scale) {
    return rotation != Quaternion::Identity() || scale != Vector3::One();
}
// Uses the engine's own comparison, so `kTolerance` has no influence here. A clearly negative size
// does not count as empty.
inline bool RectEmpty(const Rect& r) { return Maths::Approximately(r.width, 0) || Maths::Approximately(r.height, 0); }

inline bool IsFinite(float value) { return std::isfinite(value); }
inline bool IsFinite(Vector3 v) { return IsFinite(v.x) && IsFinite(v.y) && IsFinite(v.z); }
inline bool IsFinite(Quaternion q) { return IsFinite(Vector3{q.x, q.y, q.z}) && IsFinite(q.w); }
inline bool IsFinite(const Rect& r) { return IsFinite(r.XMax()) && IsFinite(r.YMax()); }
// Picks the overload for each argument, so floats and vectors can be mixed in one call.
inline bool AreFinite(const auto&... values) { return (IsFinite(values) && ...); }

}  // namespace Qelt::Map::Utils
