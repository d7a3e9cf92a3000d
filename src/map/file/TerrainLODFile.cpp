/*
 * Decodes the distant ground LODs from raw bytes and rejects data that does not fit the layer. The
 * bytes hold template paths, then grids, then settings, and are read in that order. Only when all
 * three are complete does CheckFit compare them with each other and with the layer's tiles, so a
 * successful result has block indices that are valid for its paths.
 */
#include "map/file/TerrainLODFile.h"

#include "base/Format.h"
#include "map/file/Primitives.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {
namespace {

// The smallest size of a grid: its two 4-byte counts, without any blocks.
constexpr size_t kBlockGridBytes = 8;
constexpr size_t kBlockBytes = 16;
constexpr size_t kBlockSettingBytes = 12;

// A braced list is evaluated from left to right, so the position is read before the index.
TerrainLODTileData ReadBlock(ByteReader& reader) { return {Utils::ReadVector3(reader), reader.Read<int>()}; }

TerrainLODGrid ReadBlockGrid(ByteReader& reader) {
    TerrainLODGrid grid{.rows = reader.Read<int>(), .cols = reader.Read<int>()};
    grid.blocks = Utils::ReadItems(reader, Utils::CheckCellCount(reader, grid.rows, grid.cols, kBlockBytes), ReadBlock);
    return grid;
}

TerrainRenderTextureLODSetting ReadBlockSetting(ByteReader& reader) {
    return {reader.Read<float>(), reader.Read<int>(), reader.Read<int>()};
}

/// True if the blocks cover the tiles approximately: the last block may extend beyond the tiles or be missing.
bool BlocksSpan(int blocks, int blockSize, int tiles) {
    // With blocks of 8 tiles, a side of 20 tiles accepts 2 blocks (16) or 3 (24), but not 4 (32).
    // A block size of 0 or less fails, because the absolute difference is never negative.
    return std::abs(int64_t{blocks} * blockSize - tiles) < blockSize;
}

Status CheckFit(const TerrainLODFile& file, const LayerGrid& tiles, int lodCount) {
    // Grids and settings are paired by index, so the loop below relies on equal counts. Fewer
    // grids than levels are accepted.
    if (file.grids.size() != file.settings.size() || std::ssize(file.grids) > lodCount) {
        return Failure{Format("it has {0} grids and {1} settings for a layer of {2} levels", file.grids.size(),
                              file.settings.size(), lodCount)};
    }
    for (size_t level = 0; level < file.grids.size(); ++level) {
        const TerrainLODGrid& grid = file.grids[level];
        const int size = file.settings[level].realBlockSize;
        if (!BlocksSpan(grid.cols, size, tiles.cols) || !BlocksSpan(grid.rows, size, tiles.rows)) {
            return Failure{Format("grid {0} does not cover the layer", level)};
        }
        for (const TerrainLODTileData& block : grid.blocks) {
            if (block.prefabIndex < 0 || block.prefabIndex >= std::ssize(file.paths) ||
                !Utils::IsFinite(block.position)) {
                return Failure{Format("grid {0} has a block without a template or a place", level)};
            }
        }
    }
    return {};
}

}  // namespace

Result<TerrainLODFile> TerrainLODFile::Read(ByteView bytes, const LayerGrid& tiles, int lodCount) try {
    ByteReader reader(bytes);
    TerrainLODFile file{Utils::ReadStringArray(reader), Utils::ReadList(reader, kBlockGridBytes, ReadBlockGrid),
                        Utils::ReadList(reader, kBlockSettingBytes, ReadBlockSetting)};
    if (const Status fit = CheckFit(file, tiles, lodCount); !fit) return Failure{fit.Error()};
    return file;
} catch (const std::runtime_error& error) {
    // Read errors thrown as runtime_error end here, so callers see them as the same kind of
    // Failure as a bad fit.
    return Failure{error.what()};
}

}  // namespace Qelt::Map
