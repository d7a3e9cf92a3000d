#pragma once

#include <span>

#include "engine/maths/Rect.h"
#include "map/geometry/Rect2D.h"

/// Intersection tests on the ground, where y is the world's z. Shapes that only touch count as intersecting, unless a
/// comment says otherwise.
namespace Qelt::Map::Utils {

inline bool FullContains(const Rect& a, const Rect& b) {
    return a.x <= b.x && a.y <= b.y && a.XMax() >= b.XMax() && a.YMax() >= b.YMax();
}
inline bool RectOverlap(const Rect& a, const Rect& b) {
    return a.x <= b.XMax() && a.y <= b.YMax() && b.x <= a.XMax() && b.y <= a.YMax();
}
bool RectIntOverlap(const RectInt& a, const RectInt& b);

bool PointInRect2D(Vector2 p, Vector2 rectMin, Vector2 rectMax);
/// A point on the edge from `a` to `b` is outside.
bool PointInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c);

/// True if the segment crosses the rectangle's edge. May also be true if a horizontal or vertical segment passes beside
/// the rectangle.
bool LineRectIntersectionTest(Vector2 lineStart, Vector2 lineEnd, Vector2 rectMin, Vector2 rectMax);
/// A segment includes its start point, but not its end point. Returns false for parallel segments, even if they
/// overlap.
bool SegmentSegmentIntersectionTest(Vector2 aStart, Vector2 aEnd, Vector2 bStart, Vector2 bEnd);

/// May also be true if a horizontal or vertical edge of the triangle passes beside the rectangle.
bool TriangleRectangleIntersection2D(Vector2 rectMin, Vector2 rectMax, Vector2 v0, Vector2 v1, Vector2 v2);
/// The vertices must be in counter-clockwise order. Otherwise may return false for a circle that intersects the
/// triangle.
bool TriangleCircleIntersection2D(Vector2 center, float radius, const std::array<Vector2, 3>& vertices);

bool IsRectCircleIntersected(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter, float circleRadius);
/// The distance from the rectangle to the circle's centre.
float GetRectToCircleDistance(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter);

/// The distance to the infinite line through `s` and `e`.
float GetPointToSegmentDistance(Vector3 point, Vector3 s, Vector3 e);
/// Returns the index of the end vertex of the nearest edge, or -1 if there are no vertices. Uses the distances to the
/// infinite lines through the edges.
int FindNearestEdgeDistance(Vector3 localPos, std::span<const Vector3> polygonVertices);

/// True if no corner of the polygon is inside the circle. An edge may still intersect the circle.
bool IsConvexHullFullOutsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius);
bool IsConvexHullFullInsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius);

/// In degrees. Returns 90 if a vector is zero.
float GetAngleBetween(Vector2 dir0, Vector2 dir1);

}  // namespace Qelt::Map::Utils
