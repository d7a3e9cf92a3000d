#pragma once

#include "map/file/PlivetData.h"
#include "map/obstacles/ObstacleMesh.h"

namespace Qelt::Map {

/// The obstacles that do not belong to a tile, such as rivers and mountains. They form one mesh over the whole map.
class MapGlobalObstacleManager {
public:
    /// If the record has vertices, creates a hidden view of them under `mapRoot`.
    MapGlobalObstacleManager(PlayableArea area, const config::MapGlobalObstacleManager& record,
                             Ref<SceneObject> mapRoot);
    ~MapGlobalObstacleManager();

    /// Also true if the circle is not completely inside the playable area.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;
    bool IsIntersectedWithObstacles(Polygon convexPolygon, const Rect& polygonBounds) const {
        return quadTree_.IsTriangleIntersectedWithConvexPolygon(convexPolygon, polygonBounds);
    }

    bool IsGlobalObstaclesVisible() const;
    void SetGlobalObstaclesVisible(bool visible);
    /// Null if there are no vertices.
    Ref<SceneObject> GetObstacleView() const { return view_; }
    /// Null if there are no vertices.
    Ref<Mesh> obstacleMesh();
    const std::string& obstacleMaterialPath() const { return materialPath_; }
    /// Does nothing: only an editor creates the mesh.
    void CreateObstacles() {}

private:
    PlayableArea area_;
    std::string materialPath_;
    ObstacleMesh mesh_;
    TriangleQuadTree quadTree_;
    Ref<SceneObject> view_;
    /// Used if the material cannot be loaded.
    Ref<Material> ownMaterial_;
};

/// An invisible collider over which `CameraCollisionResolve` raises a low camera.
class MapCameraCollider {
public:
    MapCameraCollider(std::span<const Vector3> vertices, std::span<const int> indices);
    ~MapCameraCollider();

private:
    ObstacleMesh mesh_;
    Ref<SceneObject> gameObject_;
};

}  // namespace Qelt::Map
