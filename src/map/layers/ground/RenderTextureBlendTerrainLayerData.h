#pragma once

#include "map/file/TerrainLODFile.h"
#include "map/layers/ground/BlendTerrainLayerData.h"

namespace Qelt::Map {

/// The ground with its far levels. The last LODs, one for each grid of the file, show blocks in place of tiles.
class RenderTextureBlendTerrainLayerData final : public BlendTerrainLayerData {
public:
    struct BlockGrid {
        Vector2Int size;
        /// Row by row. The blocks are none of the layer's objects.
        std::vector<std::shared_ptr<ModelData>> blocks;
    };

    /// The file must fit the layer. All its templates are loaded now, so that a change of LOD waits for none.
    RenderTextureBlendTerrainLayerData(LayerSetup setup, const TerrainLODFile& farLevels);

    /// How many LODs show tiles.
    int defaultLODCount() const { return defaultLODCount_; }
    const std::vector<TerrainRenderTextureLODSetting>& lodSettings() const { return settings_; }
    const std::vector<BlockGrid>& otherLODTiles() const { return otherLODTiles_; }
    /// The last far level that begins at or below the camera, or -1. The layer itself goes by the zoom.
    int CalculateExtraLODFromCameraHeight() const;

    /// Null outside that LOD's grid.
    MapObjectData* GetLODTile(int lod, int x, int y) const override;
    Vector2Int GetLODDimension(int lod) const override;
    Rect2D GetTerrainViewRect(int lod, const Rect& viewport) const override;
    /// The blocks in view, with the one beyond that in which the viewport ends.
    Rect2D GetLODTileViewRect(const Rect& viewport, int blockSize) const;
    Vector2Int WorldPosToCoordFloor(Vector3 position, int blockSize) const;
    Vector2Int WorldPosToCoordCeil(Vector3 position, int blockSize) const;

    /// True if the LOD has changed. The cells follow with the next update.
    bool UpdateLOD(float zoom) { return FollowZoom(zoom); }
    /// Shows what is in view at the present LOD.
    void RefreshObjectsInViewport() override;
    void OnDestroy() override;

private:
    /// Null for a LOD that shows tiles.
    const BlockGrid* BlocksAt(int lod) const;
    Vector2 InBlocks(Vector3 position, int blockSize) const;

    std::vector<BlockGrid> otherLODTiles_;
    std::vector<TerrainRenderTextureLODSetting> settings_;
    int defaultLODCount_;
};

}  // namespace Qelt::Map
