#pragma once

#include "map/file/TerrainLODFile.h"
#include "map/layers/MapLayerData.h"

namespace Qelt::Map {

/// Computes the grids of the ground's distant LODs. Only an editor can render the blocks and write the file.
class RenderTextureTerrainLODDataCreator {
public:
    struct BlockTemplate {
        int id = 0;
        Vector3 position;
    };

    /// Computes the block size of each LOD in tiles, and creates the grids. Does nothing if the layer is not square, or
    /// if its number of columns is not a multiple of every block size.
    void CreateLODDatas(const MapLayerData& layerData, std::vector<TerrainRenderTextureLODSetting> settings);
    static bool CheckValidation(const MapLayerData& layerData,
                                std::span<const TerrainRenderTextureLODSetting> settings);
    /// Returns the centre of a block with `size` tiles on each side.
    static Vector3 CalculateLODTilePosition(const MapLayerData& layerData, int x, int y, int size);

    const TerrainLODFile& Levels() const { return levels_; }

    // These functions do nothing, because only an editor creates templates and writes the file.

    static BlockTemplate CreateModelTemplate(const MapLayerData& /*layerData*/, int /*level*/, int /*x*/, int /*y*/) {
        return {};
    }
    void Save(const std::string& /*path*/) const {}

private:
    void CreateOtherDataAtHeight(const MapLayerData& layerData, int level);

    TerrainLODFile levels_;
};

}  // namespace Qelt::Map
