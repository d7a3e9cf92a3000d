/*
 * Tests points, segments, triangles, rectangles and circles against each other, and measures
 * distances and angles. The triangle and rectangle test is put together from the point and segment
 * tests, and both rectangle and circle functions share one gap vector. Comparisons are exact
 * except where a divisor is checked for being almost zero, so whether a limit is strict decides
 * how touching shapes count.
 */
#include "map/geometry/Intersections.h"

namespace Qelt::Map::Utils {
namespace {

/// The cross product. Positive if `b` points to the left of `a`.
float Turn(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }

// Clamps the point into the rectangle and returns the offset from there, which is zero for a point
// inside.
Vector2 GapToRect(Vector2 rectCenter, Vector2 rectSize, Vector2 point) {
    return point - Max(rectCenter - rectSize / 2, Min(rectCenter + rectSize / 2, point));
}

Rect2D CornersOf(const RectInt& r) {
    // A negative size extends to the other side: x = 5 with width -3 covers 2 to 5.
    return {r.x + std::min(r.width, 0), r.y + std::min(r.height, 0), r.x + std::max(r.width, 0),
            r.y + std::max(r.height, 0)};
}

}  // namespace

bool RectIntOverlap(const RectInt& a, const RectInt& b) { return Rect2D::Intersect(CornersOf(a), CornersOf(b)); }

bool PointInRect2D(Vector2 p, Vector2 rectMin, Vector2 rectMax) {
    return rectMin.x <= p.x && p.x <= rectMax.x && rectMin.y <= p.y && p.y <= rectMax.y;
}

bool PointInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c) {
    const Vector2 toB = b - a, toC = c - a, toP = p - a;
    const float bb = Dot(toB, toB), bc = Dot(toB, toC), cc = Dot(toC, toC), pb = Dot(toP, toB), pc = Dot(toP, toC);
    // This is the square of twice the triangle's area, so its sign does not depend on the order of
    // the vertices.
    const float area = bb * cc - bc * bc;
    const float weightOfB = (cc * pb - bc * pc) / area;
    const float weightOfA = (1 - weightOfB) - (bb * pc - bc * pb) / area;
    // The weight of `c` is 1 minus the other two, so the last condition requires it to be above 0.
    // For a = (0, 0), b = (4, 0), c = (0, 4) and p = (1, 1), the weights of `b` and `a` are 0.25
    // and 0.5, and the point is inside.
    return weightOfB >= 0 && weightOfA >= 0 && weightOfB + weightOfA < 1;
}

bool LineRectIntersectionTest(Vector2 lineStart, Vector2 lineEnd, Vector2 rectMin, Vector2 rectMax) {
    const Vector2 way = lineEnd - lineStart;
    float enter = std::numeric_limits<float>::lowest();
    float exit = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 2; ++axis) {
        // Avoids a division by zero. The axis then sets no limit, and a segment of zero length
        // returns false.
        if (Maths::Approximately(way[axis], 0)) continue;
        const float atMin = (rectMin[axis] - lineStart[axis]) / way[axis];
        const float atMax = (rectMax[axis] - lineStart[axis]) / way[axis];
        enter = std::max(enter, way[axis] > 0 ? atMin : atMax);
        exit = std::min(exit, way[axis] > 0 ? atMax : atMin);
    }
    // The line is inside the rectangle between `enter` and `exit`, in fractions of the segment.
    // From (-1, 1) to (3, 1) through a rectangle from (0, 0) to (2, 2), they are 0.25 and 0.75. A
    // segment entirely inside has `enter` below 0 and `exit` above 1, so it returns false.
    return enter <= exit && ((enter >= 0 && enter <= 1) || (exit >= 0 && exit <= 1));
}

bool SegmentSegmentIntersectionTest(Vector2 aStart, Vector2 aEnd, Vector2 bStart, Vector2 bEnd) {
    const Vector2 a = aEnd - aStart, b = bEnd - bStart, between = bStart - aStart;
    const float turn = Turn(b, a);
    if (Maths::Approximately(turn, 0)) return false;
    const float alongA = Turn(b, between) / turn;
    const float alongB = Turn(a, between) / turn;
    // With the end excluded, a crossing at the joint of two consecutive segments counts for the
    // second one only.
    return alongA >= 0 && alongA < 1 && alongB >= 0 && alongB < 1;
}

bool TriangleRectangleIntersection2D(Vector2 rectMin, Vector2 rectMax, Vector2 v0, Vector2 v1, Vector2 v2) {
    const auto inside = [&](Vector2 corner) { return PointInRect2D(corner, rectMin, rectMax); };
    const auto crosses = [&](Vector2 from, Vector2 to) { return LineRectIntersectionTest(from, to, rectMin, rectMax); };
    // The corner tests find a rectangle inside the triangle, and the vertex tests a triangle
    // inside the rectangle. Neither case has crossing edges, so `crosses` alone would miss both.
    return PointInTriangle(rectMin, v0, v1, v2) || PointInTriangle(rectMax, v0, v1, v2) ||
           (inside(v0) && inside(v1) && inside(v2)) || crosses(v0, v1) || crosses(v1, v2) || crosses(v2, v0);
}

bool TriangleCircleIntersection2D(Vector2 center, float radius, const std::array<Vector2, 3>& vertices) {
    int edgesWithCentreOnLeft = 0;
    for (size_t index = 0; index < 3; ++index) {
        const Vector2 toCentre = center - vertices[index];
        if (toCentre.Length() <= radius) return true;

        const Vector2 edge = vertices[(index + 1) % 3] - vertices[index];
        const float length = edge.Length();
        const float along = Dot(toCentre, edge / length);
        const float leftOfEdge = Turn(edge / length, toCentre);
        if (along >= 0 && along <= length) {
            if (std::abs(leftOfEdge) <= radius) return true;
            // The centre is outside this edge and level with it, so the edge is the nearest part
            // of the triangle and is farther away than the radius.
            if (leftOfEdge < 0) return false;
        }
        // A centre to the right of an edge but beyond its ends decides nothing yet: another edge
        // or vertex may still touch the circle.
        if (leftOfEdge >= 0) ++edgesWithCentreOnLeft;
    }
    return edgesWithCentreOnLeft == 3;
}

bool IsRectCircleIntersected(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter, float circleRadius) {
    return GapToRect(rectCenter, rectSize, circleCenter).SquaredLength() <= circleRadius * circleRadius;
}

float GetRectToCircleDistance(Vector2 rectCenter, Vector2 rectSize, Vector2 circleCenter) {
    return GapToRect(rectCenter, rectSize, circleCenter).Length();
}

float GetPointToSegmentDistance(Vector3 point, Vector3 s, Vector3 e) {
    const Vector3 direction = (e - s).Normalized();
    // Subtracts the part along the line and measures what remains. For a line from (0, 0, 0) to
    // (10, 0, 0), the point (15, 3, 0) has distance 3, although it lies past the end.
    return Distance(point - s, direction * Dot(point - s, direction));
}

int FindNearestEdgeDistance(Vector3 localPos, std::span<const Vector3> polygonVertices) {
    int nearest = -1;
    float least = Maths::kInfinity;
    for (size_t start = 0; start < polygonVertices.size(); ++start) {
        const size_t end = (start + 1) % polygonVertices.size();
        const float distance = GetPointToSegmentDistance(localPos, polygonVertices[start], polygonVertices[end]);
        // Edges at equal distance keep the first one. The closing edge ends at vertex 0, so 0 is a
        // normal result.
        if (distance < least) {
            least = distance;
            nearest = static_cast<int>(end);
        }
    }
    return nearest;
}

bool IsConvexHullFullOutsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius) {
    // A corner exactly on the circle passes both this test and the next one, and so does an empty
    // polygon.
    return std::ranges::none_of(polygon, [&](Vector3 corner) { return Distance(corner, center) < radius; });
}

bool IsConvexHullFullInsideOfCircle(std::span<const Vector3> polygon, Vector3 center, float radius) {
    return std::ranges::none_of(polygon, [&](Vector3 corner) { return Distance(corner, center) > radius; });
}

float GetAngleBetween(Vector2 dir0, Vector2 dir1) {
    // Rounding can push the product slightly past 1, where acos would return NaN.
    return std::acos(Maths::Clamp(Dot(dir0.Normalized(), dir1.Normalized()), -1, 1)) * Maths::kRadiansToDegrees;
}

}  // namespace Qelt::Map::Utils
