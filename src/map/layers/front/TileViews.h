#pragma once

#include "map/layers/PooledLayerView.h"
#include "map/layers/objects/MapObjectLayerView.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

/// What shows the obstacles of one big tile, borrowed from the map for as long as this lasts. A tile without obstacles
/// is logged.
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

/// Shows the children of the big tiles, and nothing for the tiles themselves.
class TileGridObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& record, int lod) override;
    /// Shows the obstacles of these tiles in place of those shown before.
    void ShowObstacles(std::span<MapObjectData* const> bigTiles);
    void HideObstacles() { obstacles_.clear(); }
    void OnDestroy() override;

private:
    /// By the big tile's id.
    std::map<int, TileObstacleView> obstacles_;
};

/// The view of a big tile, which has only a placeholder.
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

/// Another view for a `TileGridObjectLayerData`, in which each record has a view and a model of its own.
class TileObjectModelLayerView final : public ModelLayerView {
public:
    using ModelLayerView::ModelLayerView;

    /// A child's view goes with its record.
    void HideObject(MapObjectData& obj, int lod) override;
    void ShowObstacles(bool visible);

private:
    std::unique_ptr<MapObjectView> CreateObjectView(MapObjectData& data) override;
};

}  // namespace Qelt::Map
