/*
 * Answers questions about a baked mesh: the nearest point on it, the corners of a path across it,
 * and where a small planar move ends. `Nearest` yields the `PolygonPoint` from which `PlanPath`
 * and `Slide` start. If baking or setting up the query fails, `query_` stays null and no method
 * finds anything.
 */
#include "engine/navigation/NavigationMesh.h"

#include <recastnavigation/DetourNavMeshQuery.h>

#include <array>
#include <utility>

#include "engine/navigation/MeshBaking.h"

namespace {

constexpr int kMostSearchedPolygons = 2048;
constexpr int kLongestPath = 256;
constexpr int kMostPolygonsInAStep = 16;

// By default a filter accepts polygons with any flag set, which is why baking gives each polygon
// one.
const dtQueryFilter kAllPolygons;

}  // namespace

NavigationMesh::NavigationMesh(std::span<const Mesh::Triangle> triangles, float margin)
    : polygons_(BakeWalkablePolygons(triangles, margin)) {
    if (!polygons_) return;
    // Baking makes a single tile, so its bounds are those of the mesh. `std::as_const` selects the
    // public overload of `getTile`, as the other one is private.
    const dtMeshHeader& tile = *std::as_const(*polygons_).getTile(0)->header;
    bounds_ =
        Bounds::FromMinMax({tile.bmin[0], tile.bmin[1], tile.bmin[2]}, {tile.bmax[0], tile.bmax[1], tile.bmax[2]});
    query_ = std::make_unique<dtNavMeshQuery>();
    if (dtStatusFailed(query_->init(polygons_.get(), kMostSearchedPolygons))) query_.reset();
}

NavigationMesh::~NavigationMesh() = default;

std::optional<PolygonPoint> NavigationMesh::Nearest(Vector3 point, Vector3 reach) const {
    // `reach` is measured from the center and `Bounds` takes a full size, hence the doubling.
    if (!query_ || !std::isfinite(point.SquaredLength()) || !bounds_.Intersects({point, reach * 2}))
        return std::nullopt;
    PolygonPoint nearest;
    query_->findNearestPoly(&point.x, &reach.x, &kAllPolygons, &nearest.polygon, &nearest.point.x);
    // Detour leaves the polygon at 0 if it finds none in the box.
    return nearest.polygon != 0 ? std::optional(nearest) : std::nullopt;
}

// Stores the corners in reverse, with the goal first and the next corner last. `corners` stays
// empty if there is no path.
void NavigationMesh::PlanPath(const PolygonPoint& from, Vector3 to, std::vector<Vector2>& corners) const {
    corners.clear();
    if (!std::isfinite(to.SquaredLength())) return;
    // A search costs by the size of its box, however little of that the mesh fills.
    const std::optional<PolygonPoint> goal = Nearest(bounds_.ClosestPoint(to), bounds_.size);
    if (!goal) return;
    // Polygons are convex, so a straight line to the goal stays inside.
    if (goal->polygon == from.polygon) return corners.push_back(goal->point.XZ());

    std::array<dtPolyRef, kLongestPath> passed;
    int passedCount = 0;
    // If the goal cannot be reached, Detour returns the way to the polygon nearest to it, so the
    // path may end short of the goal.
    query_->findPath(from.polygon, goal->polygon, &from.point.x, &goal->point.x, &kAllPolygons, passed.data(),
                     &passedCount, kLongestPath);
    if (passedCount == 0) return;
    std::array<Vector3, kLongestPath> points;
    int pointCount = 0;
    query_->findStraightPath(&from.point.x, &goal->point.x, passed.data(), passedCount, &points[0].x, nullptr, nullptr,
                             &pointCount, kLongestPath);
    // Point 0 is the start and is left out. Four points are stored as 3, 2, 1.
    for (int index = pointCount - 1; index > 0; --index) corners.push_back(points[index].XZ());
}

std::optional<PolygonPoint> NavigationMesh::Slide(const PolygonPoint& from, Vector2 to) const {
    if (!query_) return std::nullopt;
    const Vector3 aim{to.x, from.point.y, to.y};
    std::array<dtPolyRef, kMostPolygonsInAStep> passed;
    int passedCount = 0;
    PolygonPoint reached;
    // Stops or slides at the outer edges of the mesh instead of crossing them. The resulting
    // height is not yet that of the surface.
    query_->moveAlongSurface(from.polygon, &from.point.x, &aim.x, &kAllPolygons, &reached.point.x, passed.data(),
                             &passedCount, kMostPolygonsInAStep);
    if (passedCount == 0) return std::nullopt;
    // The polygons are listed in the order of the move, so the last one holds the end point.
    reached.polygon = passed[passedCount - 1];
    // On the very edge of a polygon this finds no height, and the old one stays.
    query_->getPolyHeight(reached.polygon, &reached.point.x, &reached.point.y);
    return reached;
}
