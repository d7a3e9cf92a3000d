#pragma once

#include "map/file/PlivetData.h"
#include "map/obstacles/ObstacleMesh.h"

namespace Qelt::Map {

/// The obstacles that do not belong to a tile, such as rivers and mountains. They form one mesh over the whole map.
class MapGlobalObstacleManager {
public:
    /// If the record has vertices, creates an object under `mapRoot` that shows the mesh. The object is inactive until
    /// `SetGlobalObstaclesVisible` activates it.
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
    /// Returns null if the mesh has no vertices.
    Ref<SceneObject> GetObstacleView() const { return view_; }
    /// Returns null if the mesh has no vertices.
    Ref<Mesh> obstacleMesh();
    const std::string& obstacleMaterialPath() const { return materialPath_; }
    /// Does nothing, because only an editor creates the mesh.
    void CreateObstacles() {}

private:
    PlayableArea area_;
    std::string materialPath_;
    ObstacleMesh mesh_;
    TriangleQuadTree quadTree_;
    Ref<SceneObject> view_;
    /// A substitute material, created only if the material file cannot be loaded.
    Ref<Material> ownMaterial_;
};

/// An invisible collider. If a low camera touches the collider, `CameraCollisionResolve` moves the camera up.
class MapCameraCollider {
public:
    MapCameraCollider(std::span<const Vector3> vertices, std::span<const int> indices);
    ~MapCameraCollider();

private:
    ObstacleMesh mesh_;
    Ref<SceneObject> gameObject_;
};

}  // namespace Qelt::Map
