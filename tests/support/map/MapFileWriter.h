#pragma once

#include "base/Bytes.h"
#include "map/file/PlivetData.h"
#include "map/file/TerrainLODFile.h"

namespace Qelt::Map {

inline constexpr int kLatestMinorVersion = 17;

/// A map file that is not compressed. It leaves out what that version lacks, and writes a null layer as one of the
/// editor's.
Bytes WriteMapFile(const PlivetData& model, int minorVersion = kLatestMinorVersion);
/// A map file packed with gzip, with that many unused bytes in front of the packed ones.
Bytes CompressMapFile(ByteView plainFile, int padding = 0);

Bytes WriteTerrainLODFile(const TerrainLODFile& file);

}  // namespace Qelt::Map
