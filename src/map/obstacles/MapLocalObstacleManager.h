#pragma once

#include <map>

#include "map/file/PlivetData.h"
#include "map/obstacles/IObstacle.h"
#include "map/obstacles/ObstacleMesh.h"

namespace Qelt::Map {

/// The obstacles of one tile template, measured from the tile's corner.
class MapLocalObstacleTileData : public ObstacleMesh {
public:
    using ObstacleMesh::ObstacleMesh;

    /// From triangles in the world, for the tile whose corner is at (tileX, tileZ). Equal vertices become one; those
    /// outside the tile are logged and kept.
    static std::unique_ptr<MapLocalObstacleTileData> CreateMeshData(float tileX, float tileZ,
                                                                    std::span<const int> triangleIndices,
                                                                    std::span<const Vector3> vertices,
                                                                    PrefabOutlineType outlineType, float tileSize);
};

/// Lends objects that show a template's obstacles. All that it has made end with it, lent out or not.
class MapLocalObstacleViewer {
public:
    explicit MapLocalObstacleViewer(const std::string& materialPath)
        : materialPath_(materialPath.empty() ? ObstacleMesh::kDefaultMaterial : materialPath) {}
    MapLocalObstacleViewer(const MapLocalObstacleViewer&) = delete;
    ~MapLocalObstacleViewer();

    const std::string& obstacleMaterialPath() const { return materialPath_; }
    /// An inactive object. The one that came back last goes out first.
    Ref<SceneObject> Require(int modelTemplateID, MapLocalObstacleTileData& tileData);
    void Release(int modelTemplateID, Ref<SceneObject> gameObject);

private:
    std::string materialPath_;
    std::map<int, std::vector<Ref<SceneObject>>> free_;
    std::vector<Ref<SceneObject>> made_;
};

/// The rocks and hills of the front layer's tiles. The map is cut into regions, and those of one template share one
/// mesh and one tree. A region that is not in the file's list, or outside the map, is free.
class MapLocalObstacleManager {
public:
    MapLocalObstacleManager(PlayableArea area, const config::MapLocalObstacleManager& record);

    /// Also true where the circle leaves the map, unless the file lists no regions.
    bool IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const;
    bool IsIntersectedWithObstacles(Polygon convexPolygon, const Rect& polygonBounds) const;
    Vector2Int GetRegionIndex(float posX, float posZ) const;

    /// Empty for a template without obstacles.
    Ref<SceneObject> RequireObstacleView(int modelTemplateID);
    void ReleaseObstacleView(int modelTemplateID, Ref<SceneObject> gameObject) {
        viewer_.Release(modelTemplateID, gameObject);
    }

    int horizontalRegionCount() const { return regionCount_.x; }
    int verticalRegionCount() const { return regionCount_.y; }
    float regionWidth() const { return regionSize_.x; }
    float regionHeight() const { return regionSize_.y; }
    /// Each region's template, row by row.
    std::span<const int> tiles() const { return tiles_; }
    const std::map<int, MapLocalObstacleTileData>& prefabTileDatas() const { return tileDatas_; }
    const std::string& obstacleMaterialPath() const { return viewer_.obstacleMaterialPath(); }

private:
    /// Whether `test(tree, corner of the region)` holds for a region that the area touches.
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
