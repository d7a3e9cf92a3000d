#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/PooledLayerView.h"
#include "map/layers/ground/RenderTextureBlendTerrainLayerData.h"

namespace Qelt::Map {

/// The view of the ground layer. Each tile is shown with the scale of its template.
class BlendTerrainLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& record, int lod) override;
};

/// The ground. Edited tiles are shown immediately, at LOD 0.
class BlendTerrainLayer final : public LayerOf<RenderTextureBlendTerrainLayerData, BlendTerrainLayerView> {
public:
    BlendTerrainTileData* GetTile(int x, int y) const { return layerData().GetTile(x, y); }
    void PushTile(int x, int y, int index, int type, bool changeRandomTile);
    void PopTile(int x, int y, int index);
    /// An `index` of 0 empties the cell.
    void SetTile(int x, int y, int index, int type);
    std::optional<int> GetPushTileResult(int x, int y, int index, int type, bool changeRandomTile,
                                         std::span<const int> excludedTileIndices = {}) const {
        return layerData().GetPushTileResult(x, y, index, type, changeRandomTile, excludedTileIndices);
    }
    void Resize(int newSize);

private:
    void Build(const config::MapLayerData& record) override;
    /// Returns an empty result if the file is missing or invalid. Logs an error only if the file is invalid.
    static TerrainLODFile LoadLODData(const std::string& path, const LayerSetup& setup);
    void EditTile(int x, int y, const std::function<void()>& edit);
};

class MapLayerGround final : public WrapperOf<BlendTerrainLayer> {
public:
    MapLayerGround(std::string name, Ref<SceneObject> layerRootNode)
        : WrapperOf(std::move(name), layerRootNode, {.startsDirty = true, .lodWithoutLayer = 0}) {}
};

}  // namespace Qelt::Map
