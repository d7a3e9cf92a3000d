/*
 * Tests circles and polygons against obstacles that are stored once per id and repeated over a
 * grid of regions. `tiles_` holds the id for each region, and the constructor builds one mesh and
 * one quad tree for each used id. Both queries go through `AnyRegion`, which picks the regions
 * that an area touches and passes each tree with its region's corner, because the trees use
 * coordinates relative to that corner. The viewer keeps released views by id, so that they can be
 * handed out again.
 */
#include "map/obstacles/MapLocalObstacleManager.h"

#include <set>

#include "core/log/D.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Boxes.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

// Welds equal corners and moves them into the tile's own coordinates. Indices are renumbered in
// order of first use: 4, 7, 9 at three different points become 0, 1, 2, and a later index at the
// same point as 7 becomes 1 again. For a tile at x 360, a vertex at x 400 is stored as 40. A
// vertex outside the tile is logged but kept.
std::unique_ptr<MapLocalObstacleTileData> MapLocalObstacleTileData::CreateMeshData(float tileX, float tileZ,
                                                                                   std::span<const int> triangleIndices,
                                                                                   std::span<const Vector3> vertices,
                                                                                   PrefabOutlineType outlineType,
                                                                                   float tileSize) {
    const ObstacleMesh valid(vertices, triangleIndices);
    std::vector<Vector3> welded;
    std::vector<int> indices;
    for (const int index : valid.triangles()) {
        const int known = PolygonUtils::IndexOfPoint(welded, vertices[index]);
        indices.push_back(known >= 0 ? known : static_cast<int>(welded.size()));
        if (known < 0) welded.push_back(vertices[index]);
    }
    for (Vector3& vertex : welded) {
        vertex = {vertex.x - tileX, 0, vertex.z - tileZ};
        if (TriangleQuadTree::Contains(0, 0, tileSize, tileSize, vertex.x, vertex.z)) continue;
        D::Error("{0} outline vertex is out of range!",
                 outlineType == PrefabOutlineType::NavMeshObstacle ? "NavMeshObstacle" : "ObjectPlacementObstacle");
    }
    return std::make_unique<MapLocalObstacleTileData>(welded, indices);
}

MapLocalObstacleViewer::~MapLocalObstacleViewer() {
    // `views_` lists the views that are in use as well as the spare ones, so both kinds are
    // destroyed here.
    for (const Ref<SceneObject> view : views_) Utils::DestroyGameObject(view);
}

Ref<SceneObject> MapLocalObstacleViewer::Require(int modelTemplateID, MapLocalObstacleTileData& tileData) {
    // Remove objects that were destroyed when their scene was unloaded.
    std::vector<Ref<SceneObject>>& spare = free_[modelTemplateID];
    std::erase_if(spare, std::logical_not());
    if (spare.empty())
        return views_.emplace_back(
            tileData.CreateView("Obstacle View", MapModuleResourceMgr::LoadMaterial(materialPath_)));
    // A reused view comes back as `Release` left it, inactive and without a parent.
    const Ref<SceneObject> view = spare.back();
    spare.pop_back();
    return view;
}

void MapLocalObstacleViewer::Release(int modelTemplateID, Ref<SceneObject> gameObject) {
    if (!gameObject) return;
    gameObject->SetActive(false);
    gameObject->SetParent(nullptr);
    free_[modelTemplateID].push_back(gameObject);
}

MapLocalObstacleManager::MapLocalObstacleManager(PlayableArea area, const config::MapLocalObstacleManager& record)
    : area_(area),
      regionSize_{record.regionWidth, record.regionHeight},
      tiles_(record.tiles),
      viewer_(record.obstacleMaterialPath) {
    if (regionSize_.x > 0 && regionSize_.y > 0 && Utils::AreFinite(regionSize_.x, regionSize_.y)) {
        // Rounds up so that a partly covered region at the far edge counts too: a width of 1000
        // with regions of 300 gives 4 columns.
        regionCount_ = {Maths::CeilToInt(area.size.x / regionSize_.x), Maths::CeilToInt(area.size.y / regionSize_.y)};
    }
    const std::set<int> used(tiles_.begin(), tiles_.end());
    // If two records have the same id, the later one is used.
    for (auto obstacle = record.obstacles.rbegin(); obstacle != record.obstacles.rend(); ++obstacle) {
        // Obstacles that no tile refers to are skipped, so no tree is built for them.
        if (obstacle->id <= 0 || !used.contains(obstacle->id)) continue;
        const auto [tileData, isNew] =
            tileDatas_.try_emplace(obstacle->id, obstacle->vertices, obstacle->triangleIndices);
        if (isNew) quadTrees_[obstacle->id] = tileData->second.CreateTree(regionSize_);
    }
}

// Rounds down, also below zero: with regions of 300, position 650 is in region 2 and position -10
// in region -1. `AnyRegion` relies on this and clamps the start to 0.
Vector2Int MapLocalObstacleManager::GetRegionIndex(float posX, float posZ) const {
    return {Maths::FloorToInt(posX / regionSize_.x), Maths::FloorToInt(posZ / regionSize_.y)};
}

bool MapLocalObstacleManager::AnyRegion(const Rect& area, const auto& test) const {
    const auto cornerOf = [this](int64_t x, int64_t z) { return Vector2{regionSize_.x * x, regionSize_.y * z}; };
    Vector2Int first = GetRegionIndex(area.Center().x, area.Center().y);
    Vector2Int last = first;
    // An area that lies completely inside the region of its centre needs only that region.
    // Otherwise the regions from its minimum to its maximum corner are visited.
    if (!Utils::FullContains(Rect::FromMinSize(cornerOf(first.x, first.y), regionSize_), area)) {
        first = GetRegionIndex(area.x, area.y);
        last = GetRegionIndex(area.XMax(), area.YMax());
    }

    // The tiles are stored row by row: with 4 columns, region (2, 1) is `tiles_[6]`. The 64-bit
    // type keeps the product from overflowing, and the checks against `listed` allow for a list
    // that is shorter than the grid.
    const int64_t columns = regionCount_.x;
    const int64_t listed = std::ssize(tiles_);
    for (int64_t z = std::max(first.y, 0); z <= last.y && z < regionCount_.y && columns > 0 && z * columns < listed;
         ++z) {
        for (int64_t x = std::max(first.x, 0); x <= last.x && x < columns && z * columns + x < listed; ++x) {
            const auto tree = quadTrees_.find(tiles_[z * columns + x]);
            if (tree != quadTrees_.end() && test(tree->second, cornerOf(x, z))) return true;
        }
    }
    return false;
}

bool MapLocalObstacleManager::IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const {
    // Without tiles nothing blocks, not even a position outside the playable area, so this must
    // come before the area test.
    if (tiles_.empty()) return false;
    if (!area_.Holds({centerX, centerZ}, radius)) return true;
    return AnyRegion(Utils::RectAround({centerX, centerZ}, Vector2::One() * 2 * radius),
                     [&](const TriangleQuadTree& tree, Vector2 corner) {
                         // Moves the centre into the region's coordinates: x 650 in the region
                         // with its corner at 600 is tested at 50.
                         return tree.IsTriangleIntersectedWithCircle(centerX - corner.x, centerZ - corner.y, radius);
                     });
}

bool MapLocalObstacleManager::IsIntersectedWithObstacles(Polygon convexPolygon, const Rect& polygonBounds) const {
    std::vector<Vector3> local(convexPolygon.size());
    return AnyRegion(polygonBounds, [&](const TriangleQuadTree& tree, Vector2 corner) {
        // Each region starts again from the original polygon, so the shifts do not add up in the
        // shared buffer. The bounds are calculated anew because `polygonBounds` is not relative to
        // the region.
        std::ranges::transform(convexPolygon, local.begin(),
                               [&](Vector3 vertex) { return vertex - Utils::ToVector3(corner); });
        return tree.IsTriangleIntersectedWithConvexPolygon(local, Utils::CalculateRect(local));
    });
}

Ref<SceneObject> MapLocalObstacleManager::RequireObstacleView(int modelTemplateID) {
    const auto tileData = tileDatas_.find(modelTemplateID);
    return tileData == tileDatas_.end() ? nullptr : viewer_.Require(modelTemplateID, tileData->second);
}

}  // namespace Qelt::Map
