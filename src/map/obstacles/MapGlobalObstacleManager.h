#pragma once

#include "map/file/PlivetData.h"
#include "map/obstacles/ObstacleMesh.h"

namespace Qelt::Map {

/// The obstacles that belong to no tile, such as rivers and mountains, as one mesh over the whole map.
class MapGlobalObstacleManager {
public:
    /// With vertices it makes a hidden view of them under `mapRoot`.
    MapGlobalObstacleManager(PlayableArea area, const config::MapGlobalObstacleManager& record,
                             Ref<SceneObject> mapRoot);
    ~MapGlobalObstacleManager();

    /// Also true where the circle leaves the map.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;
    bool IsIntersectedWithObstacles(Polygon convexPolygon, const Rect& polygonBounds) const {
        return quadTree_.IsTriangleIntersectedWithConvexPolygon(convexPolygon, polygonBounds);
    }

    bool IsGlobalObstaclesVisible() const;
    void SetGlobalObstaclesVisible(bool visible);
    /// Empty without vertices.
    Ref<SceneObject> GetObstacleView() const { return view_; }
    /// Empty without vertices.
    Ref<Mesh> obstacleMesh();
    const std::string& obstacleMaterialPath() const { return materialPath_; }
    /// An editor would build the mesh here.
    void CreateObstacles() {}

private:
    PlayableArea area_;
    std::string materialPath_;
    ObstacleMesh mesh_;
    TriangleQuadTree quadTree_;
    Ref<SceneObject> view_;
    /// Stands in for a material that does not load.
    Ref<Material> ownMaterial_;
};

/// What the camera climbs over.
class MapCameraCollider {
public:
    MapCameraCollider(std::span<const Vector3> vertices, std::span<const int> indices);
    ~MapCameraCollider();

private:
    ObstacleMesh mesh_;
    Ref<SceneObject> gameObject_;
};

}  // namespace Qelt::Map
