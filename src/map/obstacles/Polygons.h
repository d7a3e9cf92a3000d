#pragma once

#include <span>
#include <vector>

#include "engine/maths/Vector3.h"

class SceneObject;

// Polygons on the ground, as lists of their corners.
namespace Qelt::Map {

using Polygon = std::span<const Vector3>;

namespace PolygonUtils {

/// False for parallel segments, and for segments that only touch at an end.
bool SegmentSegmentIntersection(Vector3 sa, Vector3 ea, Vector3 sb, Vector3 eb);
/// True if no edge crosses another.
bool IsSimplePolygon(Polygon outline);
/// Always returns true, without a check.
inline bool IsConvexPolygon(Polygon /*polygon*/) { return true; }
/// Returns the index of the first point that is equal to `place` within a tolerance, or -1.
int IndexOfPoint(std::span<const Vector3> points, Vector3 place);

}  // namespace PolygonUtils

namespace ConvexPolygonCollisionCheck {

/// True if the polygons overlap or touch, or if one of them is empty. Exact for rectangles. Other shapes may also count
/// as a hit if they are only near each other, because they are projected onto their edges, not onto the edges' normals.
bool ConvexPolygonHit2D(Polygon obb0, Polygon obb1);

}  // namespace ConvexPolygonCollisionCheck

namespace ConvexHullBuilder {

/// Returns the convex hull in clockwise order as seen from above, beginning with the least x. Ignores points that are
/// on an edge, within 0.1 of an earlier point, or not finite. If fewer than three points are left, returns them sorted.
std::vector<Vector3> Create2DConvexHullInXZPlane(std::span<const Vector3> vertices);
/// Returns the convex hull of the meshes and sprites of the object and its children. Sprites are always in world
/// coordinates. If `worldSpace` is false, each mesh is in the coordinates of its own object.
std::vector<Vector3> CreateGameObject2DConvexHullInXZPlane(const SceneObject& obj, bool worldSpace);

}  // namespace ConvexHullBuilder

}  // namespace Qelt::Map
