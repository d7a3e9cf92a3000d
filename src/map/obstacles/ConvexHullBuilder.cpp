#include <algorithm>
#include <ranges>

#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "map/geometry/Boxes.h"
#include "map/geometry/Tolerance.h"
#include "map/obstacles/Polygons.h"

namespace Qelt::Map {
namespace {

std::vector<Vector3> RemoveDuplicatedVertices(std::span<const Vector3> vertices) {
    constexpr float kMinDistance = 0.1f;
    std::vector<Vector3> kept;
    for (const Vector3 vertex : vertices) {
        const auto isNear = [&](Vector3 other) { return Distance(vertex, other) < kMinDistance; };
        if (Utils::IsFinite(vertex) && std::ranges::none_of(kept, isNear)) kept.push_back(vertex);
    }
    return kept;
}

/// Sorts by x, and points with approximately the same x by z. This needs two steps, because `sort` does not support
/// comparisons with a tolerance.
void SortPoints(std::vector<Vector3>& points) {
    std::ranges::sort(points, {}, &Vector3::x);
    for (auto first = points.begin(); first != points.end();) {
        const auto end =
            std::find_if(first, points.end(), [&](Vector3 p) { return !Maths::Approximately(p.x, first->x); });
        std::ranges::sort(first, end, {}, &Vector3::z);
        first = end;
    }
}

/// True if `pos` is to the right of the line. Despite the function's name, false if `pos` is on the line.
bool IsOnOrRight(Vector3 start, Vector3 end, Vector3 pos) {
    const Vector3 along = end - start;
    return along.z * (pos.x - start.x) - along.x * (pos.z - start.z) > 0.01f;
}

/// Appends the corners of the hull that are to the left of the line from the first to the last point. Includes the
/// first point, but not the last.
void AppendChain(std::vector<Vector3>& hull, const auto& points) {
    const size_t start = hull.size();
    for (const Vector3 point : points) {
        while (hull.size() >= start + 2 && !IsOnOrRight(hull[hull.size() - 2], hull.back(), point)) hull.pop_back();
        hull.push_back(point);
    }
    hull.pop_back();
}

}  // namespace

std::vector<Vector3> ConvexHullBuilder::Create2DConvexHullInXZPlane(std::span<const Vector3> vertices) {
    std::vector<Vector3> points = RemoveDuplicatedVertices(vertices);
    SortPoints(points);
    if (points.size() < 3) return points;

    std::vector<Vector3> hull;
    AppendChain(hull, points);
    std::ranges::reverse(points);
    AppendChain(hull, points);
    return hull;
}

std::vector<Vector3> ConvexHullBuilder::CreateGameObject2DConvexHullInXZPlane(const SceneObject& obj, bool worldSpace) {
    std::vector<Vector3> points;
    for (const Ref<MeshRenderer> renderer : obj.GetComponentsBelow<MeshRenderer>(Among::All)) {
        if (!renderer->mesh) continue;
        const Matrix4& placement = renderer->Owner().LocalToWorld();
        for (const Vertex& vertex : renderer->mesh->Vertices())
            points.push_back(worldSpace ? Utils::ToVector3(placement.TransformPoint(vertex.position).XZ())
                                        : vertex.position);
    }
    for (const Ref<SpriteRenderer> renderer : obj.GetComponentsBelow<SpriteRenderer>(Among::All)) {
        std::ranges::copy(Utils::CornersOnGround(Utils::BoundsToRect(renderer->WorldBounds())),
                          std::back_inserter(points));
    }
    return Create2DConvexHullInXZPlane(points);
}

}  // namespace Qelt::Map
