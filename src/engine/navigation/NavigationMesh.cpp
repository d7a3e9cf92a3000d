#include "engine/navigation/NavigationMesh.h"

#include <recastnavigation/DetourNavMeshQuery.h>

#include <array>

#include "engine/navigation/MeshBaking.h"

namespace {

constexpr int kMostSearchedPolygons = 2048;
constexpr int kLongestPath = 256;
constexpr int kMostPolygonsInAStep = 16;
constexpr Vector3 kAnywhere{10'000, 10'000, 10'000};

const dtQueryFilter kAllPolygons;

}  // namespace

NavigationMesh::NavigationMesh(std::span<const Mesh::Triangle> triangles, float margin)
    : polygons_(BakeWalkablePolygons(triangles, margin)) {
    if (!polygons_) return;
    query_ = std::make_unique<dtNavMeshQuery>();
    if (dtStatusFailed(query_->init(polygons_.get(), kMostSearchedPolygons))) query_.reset();
}

NavigationMesh::~NavigationMesh() = default;

std::optional<PolygonPoint> NavigationMesh::Nearest(Vector3 point, Vector3 reach) const {
    // This also keeps out what is not a number.
    if (!query_ || !(point.Length() < kAnywhere.x)) return std::nullopt;
    PolygonPoint nearest;
    query_->findNearestPoly(&point.x, &reach.x, &kAllPolygons, &nearest.polygon, &nearest.point.x);
    return nearest.polygon != 0 ? std::optional(nearest) : std::nullopt;
}

void NavigationMesh::PlanPath(const PolygonPoint& from, Vector3 to, std::vector<Vector2>& corners) const {
    corners.clear();
    const std::optional<PolygonPoint> goal = Nearest(to, kAnywhere);
    if (!goal) return;
    if (goal->polygon == from.polygon) return corners.push_back(goal->point.XZ());

    std::array<dtPolyRef, kLongestPath> passed;
    int passedCount = 0;
    query_->findPath(from.polygon, goal->polygon, &from.point.x, &goal->point.x, &kAllPolygons, passed.data(),
                     &passedCount, kLongestPath);
    if (passedCount == 0) return;
    std::array<Vector3, kLongestPath> points;
    int pointCount = 0;
    query_->findStraightPath(&from.point.x, &goal->point.x, passed.data(), passedCount, &points[0].x, nullptr, nullptr,
                             &pointCount, kLongestPath);
    for (int index = pointCount - 1; index > 0; --index) corners.push_back(points[index].XZ());
}

std::optional<PolygonPoint> NavigationMesh::Slide(const PolygonPoint& from, Vector2 to) const {
    if (!query_) return std::nullopt;
    const Vector3 aim{to.x, from.point.y, to.y};
    std::array<dtPolyRef, kMostPolygonsInAStep> passed;
    int passedCount = 0;
    PolygonPoint reached;
    query_->moveAlongSurface(from.polygon, &from.point.x, &aim.x, &kAllPolygons, &reached.point.x, passed.data(),
                             &passedCount, kMostPolygonsInAStep);
    if (passedCount == 0) return std::nullopt;
    reached.polygon = passed[passedCount - 1];
    // On the very edge of a polygon this finds no height, and the old one stays.
    query_->getPolyHeight(reached.polygon, &reached.point.x, &reached.point.y);
    return reached;
}
