/*
 * Lists the minor versions that extended the format and declares the importer that compares a
 * file's minor version with them.
 */
#pragma once

#include "map/file/MapBinaryImporter.h"

namespace Qelt::Map {

/// The minor version of the file format that introduced each feature.
namespace MinorVersion {

// A file has the features of its own minor version and of the lower ones. Changing a number makes
// the importer look for fields that existing files lack, or skip fields they have.
inline constexpr int kTileTemplates = 2;
inline constexpr int kCameraMoveRange = 3;
inline constexpr int kDataFolder = 4;
inline constexpr int kBorderPieceFlag = 5;
inline constexpr int kCombineBorderLOD = 6;
inline constexpr int kBorderHeight = 7;
inline constexpr int kRailType = 8;
inline constexpr int kCircle = 9;
inline constexpr int kGlobalObstacles = 10;
inline constexpr int kRailGroups = 11;
inline constexpr int kRailSegments = 12;
inline constexpr int kHideObject = 13;
inline constexpr int kTemplateVariants = 14;
inline constexpr int kPreload = 15;
inline constexpr int kShaderLOD = 16;
inline constexpr int kCameraCollider = 17;

}  // namespace MinorVersion

class MapBinaryImporterV1 : public MapBinaryImporter {
public:
    // Another number lets the same reader be registered for a further major version.
    explicit MapBinaryImporterV1(int majorVersion = 1) : MapBinaryImporter(majorVersion) {}

    PlivetData Load(int minorVersion, const std::string& mapName, ByteReader& reader) const override;
};

}  // namespace Qelt::Map
