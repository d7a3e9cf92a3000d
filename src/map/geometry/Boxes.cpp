/*
 * Builds boxes and ground rectangles around points, and carries them through transforms. The point
 * functions grow a minimum and a maximum from a start value, which also decides the result for
 * empty input. The transform overloads all reduce their arguments to one matrix, and rectangles
 * take a detour through a flat box.
 */
#include "map/geometry/Boxes.h"

#include "engine/scene/SceneObject.h"

namespace Qelt::Map::Utils {
namespace {

Bounds Enclose(std::span<const Vector3> points, Vector3 min, Vector3 max) {
    for (const Vector3 point : points) {
        min = Min(min, point);
        max = Max(max, point);
    }
    return Bounds::FromMinMax(min, max);
}

}  // namespace

std::vector<Vector3> ConvertToVector3List(std::span<const Vector2> vertices) {
    std::vector<Vector3> converted(vertices.size());
    std::ranges::transform(vertices, converted.begin(), ToVector3);
    return converted;
}

Bounds CreateBounds(std::span<const Vector3> vertices) { return Enclose(vertices, Vector3::Zero(), Vector3::Zero()); }

Bounds CreateBounds(const std::vector<Vector3>& polygon) {
    // The start is an inside-out box, so the first corner replaces both limits. This holds only
    // for coordinates within 1e7 of zero.
    constexpr Vector3 kFarAway = Vector3::One() * 1e7f;
    return Enclose(polygon, kFarAway, -kFarAway);
}

Rect CalculateRect(std::span<const Vector3> vertices) {
    Vector2 min = Vector2::One() * std::numeric_limits<float>::max();
    Vector2 max = -min;
    for (const Vector3 vertex : vertices) {
        min = Min(min, vertex.XZ());
        max = Max(max, vertex.XZ());
    }
    return Rect::FromMinMax(min, max);
}

Vector3 CalculateCentroid(std::span<const Vector3> vertices) {
    Vector3 sum;
    for (const Vector3 vertex : vertices) sum += vertex;
    // This is the mean of the vertices, not the centre of the area: extra vertices along one side
    // pull it there. Empty input skips the division by zero.
    return vertices.empty() ? sum : sum / static_cast<float>(vertices.size());
}

Bounds TransformBounds(const Bounds& bounds, const SceneObject& transform) {
    return TransformBounds(bounds, transform.LocalToWorld());
}

Bounds TransformBounds(const Bounds& bounds, Vector3 position, Vector3 scale, Quaternion rotation) {
    // Compose takes the rotation before the scale, unlike this function's parameters.
    return TransformBounds(bounds, Matrix4::Compose(position, rotation, scale));
}

Rect TransformRect(const Rect& bounds, const Matrix4& mat) {
    // The box has no height at y = 0. If the rotation tilts it, the height gained is dropped
    // again.
    return BoundsToRect(TransformBounds(RectToBounds(bounds), mat));
}

Rect TransformRect(const Rect& r, const SceneObject& transform) { return TransformRect(r, transform.LocalToWorld()); }

Rect TransformRect(const Rect& rect, Vector3 position, Vector3 scale, Quaternion rotation) {
    return TransformRect(rect, Matrix4::Compose(position, rotation, scale));
}

}  // namespace Qelt::Map::Utils
