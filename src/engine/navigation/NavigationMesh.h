#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/assets/Mesh.h"
#include "engine/navigation/MeshPlace.h"

class dtNavMesh;
class dtNavMeshQuery;

/// The walkable part of some triangles, as convex polygons, and the ways over them.
class NavigationMesh {
public:
    /// Keeps `margin` from edges and walls. Where nothing is walkable, the mesh has no places.
    NavigationMesh(std::span<const Mesh::Triangle> triangles, float margin);
    ~NavigationMesh();

    /// Looks no further than `reach` along each axis.
    std::optional<PolygonPoint> Nearest(Vector3 point, Vector3 reach) const;
    /// The corners in x and z after `from`, the last one first. They end as near to `to` as one can walk.
    void PlanPath(const PolygonPoint& from, Vector3 to, std::vector<Vector2>& corners) const;
    /// A short step that slides along walls. Nothing if `from` is not of this mesh.
    std::optional<PolygonPoint> Slide(const PolygonPoint& from, Vector2 to) const;

private:
    std::unique_ptr<dtNavMesh> polygons_;
    Bounds bounds_;
    /// Null for a mesh without places.
    std::unique_ptr<dtNavMeshQuery> query_;
};
