#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/maths/Bounds.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Rect.h"

class SceneObject;

/// Conversions between boxes in the world and rectangles on the ground. The y of a rectangle is the world's z.
namespace Qelt::Map::Utils {

inline Vector2 ToVector2(Vector3 v) { return v.XZ(); }
inline Vector3 ToVector3(Vector2 v) { return {v.x, 0, v.y}; }
std::vector<Vector3> ConvertToVector3List(std::span<const Vector2> vertices);
inline std::vector<Vector3> CalculateCopy(std::span<const Vector3> val) { return {val.begin(), val.end()}; }
inline Vector3 Abs(Vector3 v) { return Max(v, -v); }

inline Bounds RectToBounds(const Rect& r) { return {ToVector3(r.Center()), ToVector3(r.Size())}; }
inline Rect BoundsToRect(const Bounds& b) { return Rect::FromMinSize(b.Min().XZ(), b.size.XZ()); }
/// Returns the corner with the least x and z first, then the others counter-clockwise as seen from above.
inline std::array<Vector3, 4> CornersOnGround(const Rect& r) {
    return {{{r.x, 0, r.y}, {r.XMax(), 0, r.y}, {r.XMax(), 0, r.YMax()}, {r.x, 0, r.YMax()}}};
}
inline Rect RectAround(Vector2 center, Vector2 size) { return Rect::FromMinSize(center - size / 2, size); }

/// Accepts any two opposite corners.
inline Bounds CreateBounds(Vector3 a, Vector3 b) { return Bounds::FromMinMax(Min(a, b), Max(a, b)); }
/// Returns the smallest box that contains the vertices and the origin.
Bounds CreateBounds(std::span<const Vector3> vertices);
/// Like the overload for a span, but does not add the origin. Without corners, the size of the box is negative.
Bounds CreateBounds(const std::vector<Vector3>& polygon);
Rect CalculateRect(std::span<const Vector3> vertices);
Vector3 CalculateCentroid(std::span<const Vector3> vertices);

// Each function returns the smallest box or rectangle that contains the transformed shape.

inline Bounds TransformBounds(const Bounds& bounds, const Matrix4& mat) { return bounds.Transformed(mat); }
Bounds TransformBounds(const Bounds& bounds, const SceneObject& transform);
Bounds TransformBounds(const Bounds& bounds, Vector3 position, Vector3 scale, Quaternion rotation);
Rect TransformRect(const Rect& bounds, const Matrix4& mat);
Rect TransformRect(const Rect& r, const SceneObject& transform);
Rect TransformRect(const Rect& rect, Vector3 position, Vector3 scale, Quaternion rotation);

}  // namespace Qelt::Map::Utils
