#pragma once

#include "base/ByteReader.h"
#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// Reads one layer of a file of major version 1. Returns null for a layer type without a body. Throws if the data is
/// damaged.
std::unique_ptr<config::MapLayerData> LoadMapLayer(ByteReader& reader, int minorVersion);

}  // namespace Qelt::Map
