#pragma once

#include "map/file/TerrainLODFile.h"
#include "map/layers/MapLayerData.h"

namespace Qelt::Map {

/// Lays out the grids of the ground's far levels. Picturing the blocks and writing the file are an editor's work.
class RenderTextureTerrainLODDataCreator {
public:
    struct BlockTemplate {
        int id = 0;
        Vector3 position;
    };

    /// Works out each level's size in tiles, and then its grid if all sizes divide the layer.
    void CreateLODDatas(const MapLayerData& layerData, std::vector<TerrainRenderTextureLODSetting> settings);
    static bool CheckValidation(const MapLayerData& layerData,
                                std::span<const TerrainRenderTextureLODSetting> settings);
    /// The centre of a block of that many tiles a side.
    static Vector3 CalculateLODTilePosition(const MapLayerData& layerData, int x, int y, int size);

    const TerrainLODFile& Levels() const { return levels_; }

    // Only an editor can do these. Here no template is made, and nothing is written.
    static BlockTemplate CreateModelTemplate(const MapLayerData& /*layerData*/, int /*level*/, int /*x*/, int /*y*/) {
        return {};
    }
    void Save(const std::string& /*path*/) const {}

private:
    void CreateOtherDataAtHeight(const MapLayerData& layerData, int level);

    TerrainLODFile levels_;
};

}  // namespace Qelt::Map
