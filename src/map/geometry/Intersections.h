#pragma once

#include <span>

#include "engine/maths/Rect.h"
#include "map/geometry/Rect2D.h"

/// Tests between shapes on the ground, where y stands for the world's z. Edges count unless it is said otherwise.
namespace Qelt::Map::Utils {

inline bool FullContains(const Rect& a, const Rect& b) {
    return a.x <= b.x && a.y <= b.y && a.XMax() >= b.XMax() && a.YMax() >= b.YMax();
}
inline bool RectOverlap(const Rect& a, const Rect& b) {
    return a.x <= b.XMax() && a.y <= b.YMax() && b.x <= a.XMax() && b.y <= a.YMax();
}
bool RectIntOverlap(const RectInt& a, const RectInt& b);

bool PointInRect2D(Vector2 p, Vector2 rectMin, Vector2 rectMax);
/// The edge from `a` to `b` lies outside.
bool PointInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c);

/// Whether the segment enters or leaves the rectangle. An axis along which it does not move is not looked at, so a
/// level segment that passes beside the rectangle counts too.
bool LineRectIntersectionTest(Vector2 lineStart, Vector2 lineEnd, Vector2 rectMin, Vector2 rectMax);
/// A segment's start counts and its end does not. Parallel segments never meet.
bool SegmentSegmentIntersectionTest(Vector2 aStart, Vector2 aEnd, Vector2 bStart, Vector2 bEnd);

bool TriangleRectangleIntersection2D(Vector2 rectMin, Vector2 rectMax, Vector2 v0, Vector2 v1, Vector2 v2);
/// A circle that lies wholly inside is found only if the corners run counter-clockwise.
bool TriangleCircleIntersection2D(Vector2 center, float radius, const std::array<Vector2, 3>& vertices);

bool IsRectCircleIntersected(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter, float circleRadius);
/// To the circle's centre.
float GetRectToCircleDistance(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter);

/// To the endless line through `s` and `e`.
float GetPointToSegmentDistance(Vector3 point, Vector3 s, Vector3 e);
/// The index of the vertex at which the nearest edge ends; -1 without vertices.
int FindNearestEdgeDistance(Vector3 localPos, std::span<const Vector3> polygonVertices);

/// Looks at the corners alone: an edge may still cut the circle.
bool IsConvexHullFullOutsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius);
bool IsConvexHullFullInsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius);

/// In degrees; 90 if one of them has no direction.
float GetAngleBetween(Vector2 dir0, Vector2 dir1);

}  // namespace Qelt::Map::Utils
