#pragma once

#include <span>
#include <vector>

#include "engine/maths/Vector3.h"

class SceneObject;

// Polygons on the ground, as lists of their corners.
namespace Qelt::Map {

using Polygon = std::span<const Vector3>;

namespace PolygonUtils {

/// Segments that are parallel, or touch only at an end, do not cross.
bool SegmentSegmentIntersection(Vector3 sa, Vector3 ea, Vector3 sb, Vector3 eb);
/// Whether no edge crosses another.
bool IsSimplePolygon(Polygon outline);
/// Takes the caller's word for it.
inline bool IsConvexPolygon(Polygon /*polygon*/) { return true; }
/// The index of the first point that is as good as at `place`, or -1.
int IndexOfPoint(std::span<const Vector3> points, Vector3 place);

}  // namespace PolygonUtils

namespace ConvexPolygonCollisionCheck {

/// Touching counts, and an empty polygon hits everything. The axes tried are the edges' directions and not their
/// normals: exact for rectangles, and for other shapes it errs only towards a hit.
bool ConvexPolygonHit2D(Polygon obb0, Polygon obb1);

}  // namespace ConvexPolygonCollisionCheck

namespace ConvexHullBuilder {

/// Clockwise from above, beginning with the least x. Points within 0.1 of an earlier one are dropped, as are those on
/// an edge. Fewer than three come back sorted.
std::vector<Vector3> Create2DConvexHullInXZPlane(std::span<const Vector3> vertices);
/// The hull of the meshes and sprites on and below the object. A sprite always counts by its bounds in the world.
std::vector<Vector3> CreateGameObject2DConvexHullInXZPlane(const SceneObject& obj, bool worldSpace);

}  // namespace ConvexHullBuilder

}  // namespace Qelt::Map
