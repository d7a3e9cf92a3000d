#pragma once

#include "base/Bytes.h"
#include "map/file/PlivetData.h"
#include "map/file/TerrainLODFile.h"

namespace Qelt::Map {

inline constexpr int kLatestMinorVersion = 17;

/// Returns a map file without compression. Leaves out everything that the version does not have, and writes a null
/// layer as an editor's layer.
Bytes WriteMapFile(const PlivetData& model, int minorVersion = kLatestMinorVersion);
/// Returns a map file that is compressed with gzip. The compressed data follows after `padding` unused bytes.
Bytes CompressMapFile(ByteView plainFile, int padding = 0);

Bytes WriteTerrainLODFile(const TerrainLODFile& file);

}  // namespace Qelt::Map
