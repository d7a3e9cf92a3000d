#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"
#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// One far level of the ground, which is shown in square blocks of tiles.
struct TerrainRenderTextureLODSetting {
    float cameraHeight = 0;
    /// The side of a block in blocks of the level before.
    int blockSize = 0;
    /// The side of a block in tiles.
    int realBlockSize = 0;
};

struct TerrainLODTileData {
    Vector3 position;
    /// An index into the file's `paths`.
    int prefabIndex = 0;
};

struct TerrainLODGrid {
    int rows = 0;
    int cols = 0;
    /// Row by row.
    std::vector<TerrainLODTileData> blocks;
};

/// The companion of a map file that holds the ground's far levels: a grid and a setting for each.
struct TerrainLODFile {
    /// The file's path below the map's data folder.
    static constexpr std::string_view kPath = "/Res/terrain_lod_data.bytes";

    std::vector<std::string> paths;
    std::vector<TerrainLODGrid> grids;
    std::vector<TerrainRenderTextureLODSetting> settings;

    /// Fails for a damaged file, and for one that does not fit a layer of these tiles and this many levels.
    static Result<TerrainLODFile> Read(ByteView bytes, const LayerGrid& tiles, int lodCount);
};

}  // namespace Qelt::Map
