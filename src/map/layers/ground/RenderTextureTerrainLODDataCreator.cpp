/*
 * Turns relative block sizes into sizes in tiles, checks that they divide the layer evenly, and
 * lays out one grid of block positions for each level. The settings must be in `levels_` before
 * the grids are made, because the grid step reads its block size from there. If the check fails,
 * the previous result stays.
 */
#include "map/layers/ground/RenderTextureTerrainLODDataCreator.h"

#include "map/geometry/GridWindow.h"

namespace Qelt::Map {

void RenderTextureTerrainLODDataCreator::CreateLODDatas(const MapLayerData& layerData,
                                                        std::vector<TerrainRenderTextureLODSetting> settings) {
    int tiles = 1;
    // Each size counts blocks of the level before, so sizes 4, 2 and 2 become 4, 8 and 16 tiles.
    for (TerrainRenderTextureLODSetting& setting : settings) setting.realBlockSize = tiles *= setting.blockSize;
    if (!CheckValidation(layerData, settings)) return;

    levels_ = {.settings = std::move(settings)};
    for (int level = 0; level < std::ssize(levels_.settings); ++level) CreateOtherDataAtHeight(layerData, level);
}

bool RenderTextureTerrainLODDataCreator::CheckValidation(const MapLayerData& layerData,
                                                         std::span<const TerrainRenderTextureLODSetting> settings) {
    const int tiles = layerData.horizontalTileCount();
    return tiles == layerData.verticalTileCount() && std::ranges::all_of(settings, [tiles](const auto& setting) {
               // The first test also keeps a size of zero out of the modulo.
               return setting.realBlockSize > 0 && tiles % setting.realBlockSize == 0;
           });
}

Vector3 RenderTextureTerrainLODDataCreator::CalculateLODTilePosition(const MapLayerData& layerData, int x, int y,
                                                                     int size) {
    // Scales block coordinates to the block's first tile: block (2, 1) of size 8 starts at tile
    // (16, 8).
    return layerData.FromCoordinateToWorldPositionCenter(x * size, y * size, size, size);
}

void RenderTextureTerrainLODDataCreator::CreateOtherDataAtHeight(const MapLayerData& layerData, int level) {
    const int size = levels_.settings[level].realBlockSize;
    // The check has made both divisions exact: 64 tiles at size 16 give 4 columns and 4 rows.
    TerrainLODGrid grid{layerData.verticalTileCount() / size, layerData.horizontalTileCount() / size};
    ForEachCell({0, 0, grid.cols - 1, grid.rows - 1}, [&](int x, int y) {
        const BlockTemplate made = CreateModelTemplate(layerData, level, x, y);
        grid.blocks.push_back({level == 0 ? CalculateLODTilePosition(layerData, x, y, size) : made.position});
    });
    levels_.grids.push_back(std::move(grid));
}

}  // namespace Qelt::Map
