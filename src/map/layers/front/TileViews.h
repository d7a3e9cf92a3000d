#pragma once

#include "map/layers/PooledLayerView.h"
#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// Shows the obstacles of a big tile. The constructor gets a scene object from the pool of `MapLocalObstacleManager`,
/// or logs an error if the tile has no obstacles. The destructor returns the object to the pool.
class TileObstacleView {
public:
    TileObstacleView(const MapObjectData& bigTile, const MapLayerData& layerData);
    TileObstacleView(const TileObstacleView&) = delete;
    ~TileObstacleView();

    void SetVisible(bool visible);

private:
    int modelTemplateID_;
    Ref<SceneObject> object_;
};

/// Shows the children of the big tiles. The tiles themselves are invisible.
class TileGridObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& record, int lod) override;
    /// Shows the obstacles of these tiles, and hides all others.
    void ShowObstacles(std::span<MapObjectData* const> bigTiles);
    void HideObstacles() { obstacles_.clear(); }
    void OnDestroy() override;

private:
    /// The keys are the ids of the big tiles.
    std::map<int, TileObstacleView> obstacles_;
};

/// The view of a big tile. The view has only a placeholder model.
class TileObjectModelView final : public ModelView {
public:
    TileObjectModelView(MapObjectData& data, MapLayerView& layerView) : ModelView(data, layerView) {
        useModelPlaceholder_ = true;
    }

    void ShowObstacle(bool visible);
    void OnDestroy() override;

private:
    void OnWillDestroyModel() override { obstacleView_.reset(); }

    std::optional<TileObstacleView> obstacleView_;
};

/// An alternative to `TileGridObjectLayerView`: each record has its own view and model. The map does not use this
/// class.
class TileObjectModelLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

    /// If the object is a child of a tile, removes the view, so that the child's record can be reused. If the object is
    /// a big tile, hides the view without removing it.
    void HideObject(MapObjectData& obj, int lod) override;
    void ShowObstacles(bool visible);

private:
    std::shared_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;
};

}  // namespace Qelt::Map
