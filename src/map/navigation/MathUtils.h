#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

/// Geometry on the ground for the path finder. The y of a `Vector2` or `Rect` is the world's z. Cross products are
/// computed with doubles, because floats are too inexact far from the origin.
namespace Qelt::Navigation::MathUtils {

inline constexpr float Epsilon = 1e-5f;

using std::max;
using std::min;
inline float Abs(float f) { return std::abs(f); }

inline bool GreatOrEqual(double f) { return f > -Epsilon; }
inline bool LessOrEqual(double f) { return f < Epsilon; }
inline bool Equal(Vector3 a, Vector3 b) {
    return std::abs(a.x - b.x) < Epsilon && std::abs(a.y - b.y) < Epsilon && std::abs(a.z - b.z) < Epsilon;
}

/// Negative if `p` is to the left of the line from `a` to `b`, seen from above.
inline double CrossY(Vector3 a, Vector3 b, Vector3 p) {
    return (double{b.z} - a.z) * (double{p.x} - a.x) - (double{b.x} - a.x) * (double{p.z} - a.z);
}
/// Returns -1 if the direction `b` is to the left of `a`, 1 if it is to the right, and 0 if both are parallel.
inline int RotationSign(Vector3 a, Vector3 b) {
    const double turn = CrossY({}, a, b);
    return std::abs(turn) < Epsilon ? 0 : turn < 0 ? -1 : 1;
}
inline double Sign(Vector2 a, Vector2 b, Vector2 c) {
    return (double{a.x} - c.x) * (double{b.y} - c.y) - (double{b.x} - c.x) * (double{a.y} - c.y);
}
inline Vector3 CalMidCoord(Vector3 a, Vector3 b) { return (a + b) * 0.5f; }
/// Points on an edge are inside.
inline bool PointInRect(const Rect& rect, Vector3 v) {
    return rect.x <= v.x && v.x <= rect.XMax() && rect.y <= v.z && v.z <= rect.YMax();
}

/// True if the bounding boxes of two segments overlap or touch. This and the next two functions test the segments from
/// p0 to p1 and from q0 to q1.
inline bool IsRectCross(Vector2 p0, Vector2 p1, Vector2 q0, Vector2 q1) {
    return std::min(p0.x, p1.x) <= std::max(q0.x, q1.x) && std::min(q0.x, q1.x) <= std::max(p0.x, p1.x) &&
           std::min(p0.y, p1.y) <= std::max(q0.y, q1.y) && std::min(q0.y, q1.y) <= std::max(p0.y, p1.y);
}
inline bool IsLineSegmentCross(Vector2 p0, Vector2 p1, Vector2 q0, Vector2 q1) {
    return (Sign(q1, p0, q0) <= 0) != (Sign(q1, p1, q0) <= 0) && (Sign(p1, q0, p0) <= 0) != (Sign(p1, q1, p0) <= 0);
}
inline std::optional<Vector2> GetCrossCoord(Vector2 p0, Vector2 p1, Vector2 q0, Vector2 q1) {
    if (!IsRectCross(p0, p1, q0, q1) || !IsLineSegmentCross(p0, p1, q0, q1)) return std::nullopt;
    const double before = Sign(q1, p0, q0);
    return p0 + (p1 - p0) * static_cast<float>(before / (before - Sign(q1, p1, q0)));
}

/// Returns `a` or `b`, whichever is nearer to `p`.
inline Vector2 GetNearstCoord(Vector2 p, Vector2 a, Vector2 b) { return Dot(a - p, a - p) < Dot(b - p, b - p) ? a : b; }
inline float GetNearstDistance(Vector2 p, Vector2 a, Vector2 b) { return Distance(p, GetNearstCoord(p, a, b)); }

/// Vertex indices must be less than this limit. Otherwise the keys of edges would not be unique.
inline constexpr int kVertexLimit = 10000;
/// Returns the key of the edge between two vertices. The order of the vertices does not matter.
inline int GenEdgeIndex(int i, int j) { return std::max(i, j) + std::min(i, j) * kVertexLimit; }

}  // namespace Qelt::Navigation::MathUtils
