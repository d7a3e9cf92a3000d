/*
 * Shows the children of big tiles and, on request, the obstacles of the tiles themselves. A
 * `TileObstacleView` holds a pooled scene object for as long as it exists, so the layer views hide
 * obstacles for good by destroying it. The grid view keeps these holders by tile id, while a
 * `TileObjectModelView` keeps its own. Both layer views use the record's exact type to tell
 * children from big tiles.
 */
#include "map/layers/front/TileViews.h"

#include "core/log/D.h"
#include "engine/scene/SceneObject.h"
#include "map/kernel/Map.h"
#include "map/layers/front/TileObjectData.h"
#include "map/obstacles/MapLocalObstacleManager.h"

namespace Qelt::Map {
namespace {

bool IsTileObject(const MapObjectData& record) { return typeid(record) == typeid(TileObjectData); }

}  // namespace

// `modelTemplateID_` must stay declared before `object_`, because the second initializer reads it.
TileObstacleView::TileObstacleView(const MapObjectData& bigTile, const MapLayerData& layerData)
    : modelTemplateID_(bigTile.GetModelTemplateID()),
      object_(Map::Current().data().localObstacleManager().RequireObstacleView(modelTemplateID_)) {
    if (object_) {
        // Moves from the tile's centre to its corner: a 10 by 10 tile at (15, 0, 25) puts the
        // obstacles at (10, 0, 20).
        object_->SetPosition(bigTile.GetPosition() - Vector3{layerData.tileWidth(), 0, layerData.tileHeight()} / 2);
    } else {
        D::Error("No obstacles are created! Please create obstacles in editor first!");
    }
}

TileObstacleView::~TileObstacleView() {
    if (object_) Map::Current().data().localObstacleManager().ReleaseObstacleView(modelTemplateID_, object_);
}

void TileObstacleView::SetVisible(bool visible) {
    if (object_) object_->SetActive(visible);
}

// Clearing first returns the earlier objects to their pool. The pointers must not be null. A tile
// that is listed twice gets one entry, because `try_emplace` keeps the existing one.
void TileGridObjectLayerView::ShowObstacles(std::span<MapObjectData* const> bigTiles) {
    HideObstacles();
    for (const MapObjectData* tile : bigTiles)
        obstacles_.try_emplace(tile->id(), *tile, layerData()).first->second.SetVisible(true);
}

void TileGridObjectLayerView::OnDestroy() {
    HideObstacles();
    PooledLayerView::OnDestroy();
}

// The first call creates the obstacles, even if `visible` is false. Later calls switch the same
// object on or off until the model or the view is destroyed.
void TileObjectModelView::ShowObstacle(bool visible) {
    if (!obstacleView_) obstacleView_.emplace(data(), layerView().layerData());
    obstacleView_->SetVisible(visible);
}

void TileObjectModelView::OnDestroy() {
    ModelView::OnDestroy();
    obstacleView_.reset();
}

void TileObjectModelLayerView::ShowObstacles(bool visible) {
    for (const auto& [id, view] : visibleViews()) {
        // The cast gives null for the views of children, which have no obstacles.
        if (auto* bigTile = dynamic_cast<TileObjectModelView*>(view)) bigTile->ShowObstacle(visible);
    }
}

void TileGridObjectLayerView::ShowObject(const MapObjectData& record, int lod) {
    if (IsTileObject(record)) PooledLayerView::ShowObject(record, lod);
}

void TileObjectModelLayerView::HideObject(MapObjectData& obj, int lod) {
    if (IsTileObject(obj)) {
        RemoveObjectView(obj.id());
    } else {
        ModelLayerView::HideObject(obj, lod);
    }
}

std::shared_ptr<MapObjectView> TileObjectModelLayerView::CreateObjectView(MapObjectData& data) {
    return IsTileObject(data) ? CreateWithModel<ModelView>(data) : CreateWithModel<TileObjectModelView>(data);
}

}  // namespace Qelt::Map
