#pragma once

#include "map/file/TerrainLODFile.h"
#include "map/layers/ground/BlendTerrainLayerData.h"

namespace Qelt::Map {

/// The ground with its distant LODs. The distant LODs are the last LODs of the layer, one for each grid of the
/// `TerrainLODFile`. They consist of large blocks instead of tiles.
class RenderTextureBlendTerrainLayerData final : public BlendTerrainLayerData {
public:
    struct BlockGrid {
        Vector2Int size;
        /// Row by row. The blocks are not in the layer's `ObjectTable`.
        std::vector<std::shared_ptr<ModelData>> blocks;
    };

    /// `farLevels` must match the layer. Creates the templates of all blocks now, so that a later change of the LOD
    /// does not have to load them.
    RenderTextureBlendTerrainLayerData(LayerSetup setup, const TerrainLODFile& farLevels);

    /// The number of LODs that consist of tiles.
    int defaultLODCount() const { return defaultLODCount_; }
    const std::vector<TerrainRenderTextureLODSetting>& lodSettings() const { return settings_; }
    const std::vector<BlockGrid>& otherLODTiles() const { return otherLODTiles_; }
    /// Returns the distant LOD for the camera's height, as an index in `lodSettings`. Returns -1 if the camera is below
    /// all distant LODs. Unused, because the layer selects its LOD by the zoom.
    int CalculateExtraLODFromCameraHeight() const;

    /// Returns null outside the grid of that LOD.
    MapObjectData* GetLODTile(int lod, int x, int y) const override;
    Vector2Int GetLODDimension(int lod) const override;
    Rect2D GetTerrainViewRect(int lod, const Rect& viewport) const override;
    /// Returns the blocks that the viewport touches. May include one more row and column.
    Rect2D GetLODTileViewRect(const Rect& viewport, int blockSize) const;
    Vector2Int WorldPosToCoordFloor(Vector3 position, int blockSize) const;
    Vector2Int WorldPosToCoordCeil(Vector3 position, int blockSize) const;

    /// Returns true if the LOD has changed. The visible cells are updated by the next `UpdateViewport`.
    bool UpdateLOD(float zoom) { return SetZoomIfChanged(zoom); }
    /// Updates the visible cells, but not the LOD.
    void RefreshObjectsInViewport() override;
    void OnDestroy() override;

private:
    /// Returns null if the LOD consists of tiles.
    const BlockGrid* BlocksAt(int lod) const;
    Vector2 InBlocks(Vector3 position, int blockSize) const;

    std::vector<BlockGrid> otherLODTiles_;
    std::vector<TerrainRenderTextureLODSetting> settings_;
    int defaultLODCount_;
};

}  // namespace Qelt::Map
