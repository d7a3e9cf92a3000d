#pragma once

#include <span>
#include <vector>

#include "engine/maths/Vector3.h"

class SceneObject;

namespace Qelt::Map {

/// The corners of a polygon on the ground.
using Polygon = std::span<const Vector3>;

namespace PolygonUtils {

/// True if the segments cross. False if they are parallel, or if they only touch at an end.
bool SegmentSegmentIntersection(Vector3 sa, Vector3 ea, Vector3 sb, Vector3 eb);
/// True if no two edges cross.
bool IsSimplePolygon(Polygon outline);
/// Returns true without a check.
inline bool IsConvexPolygon(Polygon /*polygon*/) { return true; }
/// Returns the index of the first point that is equal to `place` within a tolerance, or -1.
int IndexOfPoint(std::span<const Vector3> points, Vector3 place);

}  // namespace PolygonUtils

namespace ConvexPolygonCollisionCheck {

/// True if the polygons overlap or touch, or if one of them is empty. If a polygon is not a rectangle, the result may
/// also be true for polygons that are only near each other. The reason is that the test projects the polygons onto the
/// directions of their edges instead of the normals.
bool ConvexPolygonHit2D(Polygon obb0, Polygon obb1);

}  // namespace ConvexPolygonCollisionCheck

namespace ConvexHullBuilder {

/// Returns the corners of the convex hull in clockwise order as seen from above, beginning with the least x. Ignores
/// points that are not finite, and points within 0.1 of an earlier point. If fewer than three points are left, returns
/// these points, sorted by x.
std::vector<Vector3> Create2DConvexHullInXZPlane(std::span<const Vector3> vertices);
/// Returns the convex hull of the meshes and sprites of the object and its descendants. Sprites are always in world
/// coordinates. Meshes are in world coordinates if `worldSpace` is true, otherwise in the local coordinates of each
/// mesh.
std::vector<Vector3> CreateGameObject2DConvexHullInXZPlane(const SceneObject& obj, bool worldSpace);

}  // namespace ConvexHullBuilder

}  // namespace Qelt::Map
