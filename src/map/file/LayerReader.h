#pragma once

#include "base/ByteReader.h"
#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// One layer of a file of major version 1. Null for a type that has no body; throws at damaged data.
std::unique_ptr<config::MapLayerData> LoadMapLayer(ByteReader& reader, int minorVersion);

}  // namespace Qelt::Map
