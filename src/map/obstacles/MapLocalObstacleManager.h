#pragma once

#include <map>

#include "map/file/PlivetData.h"
#include "map/obstacles/IObstacle.h"
#include "map/obstacles/ObstacleMesh.h"

namespace Qelt::Map {

/// The obstacles of one tile template, relative to the tile's corner with the least x and z.
class MapLocalObstacleTileData : public ObstacleMesh {
public:
    using ObstacleMesh::ObstacleMesh;

    /// Converts triangles from world coordinates to a mesh for the tile whose corner is at (tileX, tileZ). Merges equal
    /// vertices and sets their heights to 0. Logs an error for each vertex outside the tile, but keeps the vertex.
    static std::unique_ptr<MapLocalObstacleTileData> CreateMeshData(float tileX, float tileZ,
                                                                    std::span<const int> triangleIndices,
                                                                    std::span<const Vector3> vertices,
                                                                    PrefabOutlineType outlineType, float tileSize);
};

/// Pools the objects that show the obstacles of each template. The destructor destroys all objects, even those in use.
class MapLocalObstacleViewer {
public:
    explicit MapLocalObstacleViewer(const std::string& materialPath)
        : materialPath_(materialPath.empty() ? ObstacleMesh::kDefaultMaterial : materialPath) {}
    MapLocalObstacleViewer(const MapLocalObstacleViewer&) = delete;
    ~MapLocalObstacleViewer();

    const std::string& obstacleMaterialPath() const { return materialPath_; }
    /// Returns an inactive object. Reuses a released object of the same template if there is one.
    Ref<SceneObject> Require(int modelTemplateID, MapLocalObstacleTileData& tileData);
    void Release(int modelTemplateID, Ref<SceneObject> gameObject);

private:
    std::string materialPath_;
    std::map<int, std::vector<Ref<SceneObject>>> free_;
    std::vector<Ref<SceneObject>> views_;
};

/// The obstacles on the tiles of the front layer, such as rocks and hills. The map is divided into regions. Regions
/// with the same template share one mesh and one quad tree. Regions that are outside the map or missing in the map file
/// have no obstacles.
class MapLocalObstacleManager {
public:
    MapLocalObstacleManager(PlayableArea area, const config::MapLocalObstacleManager& record);

    /// Also true if the circle is not completely inside the playable area. False if the map file has no regions.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;
    bool IsIntersectedWithObstacles(Polygon convexPolygon, const Rect& polygonBounds) const;
    Vector2Int GetRegionIndex(float posX, float posZ) const;

    /// Returns null if the template has no obstacles.
    Ref<SceneObject> RequireObstacleView(int modelTemplateID);
    void ReleaseObstacleView(int modelTemplateID, Ref<SceneObject> gameObject) {
        viewer_.Release(modelTemplateID, gameObject);
    }

    int horizontalRegionCount() const { return regionCount_.x; }
    int verticalRegionCount() const { return regionCount_.y; }
    float regionWidth() const { return regionSize_.x; }
    float regionHeight() const { return regionSize_.y; }
    /// The template id of each region, row by row.
    std::span<const int> tiles() const { return tiles_; }
    const std::map<int, MapLocalObstacleTileData>& prefabTileDatas() const { return tileDatas_; }
    const std::string& obstacleMaterialPath() const { return viewer_.obstacleMaterialPath(); }

private:
    /// True if `test(tree, corner)` is true for a region that overlaps the area. `corner` is the region's corner with
    /// the least x and z.
    bool AnyRegion(const Rect& area, const auto& test) const;

    PlayableArea area_;
    Vector2 regionSize_;
    Vector2Int regionCount_;
    std::vector<int> tiles_;
    std::map<int, MapLocalObstacleTileData> tileDatas_;
    std::map<int, TriangleQuadTree> quadTrees_;
    MapLocalObstacleViewer viewer_;
};

}  // namespace Qelt::Map
