/*
 * Tests polygons on the ground for crossing edges and for overlap. The overlap test looks for a
 * direction in which the projections of the two polygons are apart, and a single such direction is
 * enough to rule out a hit.
 */
#include "map/obstacles/Polygons.h"

#include <algorithm>

namespace Qelt::Map {
namespace {

struct ProjectedRange {
    float least = Maths::kInfinity;
    float greatest = -Maths::kInfinity;
};

ProjectedRange GetProjectRange(Polygon polygon, Vector3 axisOrigin, Vector3 axisDir) {
    ProjectedRange range;
    for (const Vector3 corner : polygon) {
        // Heights do not matter as long as the corners of each polygon are level, because the y of
        // `axisDir` is then 0.
        const float along = Dot(corner - axisOrigin, axisDir);
        range = {std::min(range.least, along), std::max(range.greatest, along)};
    }
    return range;
}

bool IsSeparatedAlongAnEdgeOf(Polygon own, Polygon other) {
    for (size_t corner = 0; corner < own.size(); ++corner) {
        const Vector3 direction = (own[(corner + 1) % own.size()] - own[corner]).Normalized();
        const ProjectedRange a = GetProjectRange(own, own[corner], direction);
        const ProjectedRange b = GetProjectRange(other, own[corner], direction);
        // The comparisons are strict, so ranges that share just an end value count as touching,
        // not as separated.
        if (a.least > b.greatest || a.greatest < b.least) return true;
    }
    return false;
}

}  // namespace

bool PolygonUtils::SegmentSegmentIntersection(Vector3 sa, Vector3 ea, Vector3 sb, Vector3 eb) {
    const auto cross = [](Vector3 u, Vector3 v) { return u.x * v.z - u.z * v.x; };
    // Leaves out the ends of a segment. Neighboring edges share a corner, and `IsSimplePolygon`
    // would otherwise take that corner for a crossing.
    const auto isWithin = [](float share) { return share > 0.00001f && share < 0.99999f; };
    // Zero for parallel segments, which must be ruled out before the divisions. Example in x and
    // z: (0, 0)-(2, 2) and (0, 2)-(2, 0) give a `turn` of 8 and two shares of 4 / 8 = 0.5, so they
    // cross in the middle.
    const float turn = cross(eb - sb, ea - sa);
    return !Maths::Approximately(turn, 0) && isWithin(cross(eb - sb, sb - sa) / turn) &&
           isWithin(cross(ea - sa, sb - sa) / turn);
}

bool PolygonUtils::IsSimplePolygon(Polygon outline) {
    const auto next = [&](size_t corner) { return outline[(corner + 1) % outline.size()]; };
    for (size_t a = 0; a < outline.size(); ++a) {
        for (size_t b = a + 1; b < outline.size(); ++b) {
            if (SegmentSegmentIntersection(outline[a], next(a), outline[b], next(b))) return false;
        }
    }
    return true;
}

int PolygonUtils::IndexOfPoint(std::span<const Vector3> points, Vector3 place) {
    const auto found =
        std::ranges::find_if(points, [&](Vector3 point) { return Distance(point, place) < Maths::kVectorTolerance; });
    return found == points.end() ? -1 : static_cast<int>(found - points.begin());
}

bool ConvexPolygonCollisionCheck::ConvexPolygonHit2D(Polygon obb0, Polygon obb1) {
    return obb0.empty() || obb1.empty() ||
           !(IsSeparatedAlongAnEdgeOf(obb0, obb1) || IsSeparatedAlongAnEdgeOf(obb1, obb0));
}

}  // namespace Qelt::Map
