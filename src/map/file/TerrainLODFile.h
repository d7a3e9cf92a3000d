#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Result.h"
#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// A distant LOD of the ground, shown as square blocks of tiles.
struct TerrainRenderTextureLODSetting {
    float cameraHeight = 0;
    /// The side length of a block, in blocks of the previous LOD. For the first LOD, in tiles.
    int blockSize = 0;
    /// The side length of a block, in tiles.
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
    /// All blocks, row by row.
    std::vector<TerrainLODTileData> blocks;
};

/// A file with the distant LODs of the ground. It has one grid and one setting for each LOD.
struct TerrainLODFile {
    /// The path relative to the map's data folder.
    static constexpr std::string_view kPath = "/Res/terrain_lod_data.bytes";

    std::vector<std::string> paths;
    std::vector<TerrainLODGrid> grids;
    std::vector<TerrainRenderTextureLODSetting> settings;

    /// Fails if the file is damaged, or does not match a layer with these tiles and `lodCount` LODs.
    static Result<TerrainLODFile> Read(ByteView bytes, const LayerGrid& tiles, int lodCount);
};

}  // namespace Qelt::Map
