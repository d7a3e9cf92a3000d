#pragma once

#include "base/ByteReader.h"
#include "map/file/PlivetData.h"

namespace Qelt::Map {

/// Reads the files of one major version.
class MapBinaryImporter {
public:
    explicit MapBinaryImporter(int version) : version_(version) {}
    virtual ~MapBinaryImporter() = default;

    int version() const { return version_; }
    /// The reader stands behind the two version numbers. Throws at damaged data.
    virtual PlivetData Load(int minorVersion, const std::string& mapName, ByteReader& reader) const = 0;

private:
    int version_;
};

/// Opens map files. A file is a tag, which is "comp" if the rest is packed with gzip, the major and the minor version,
/// and what the importer of that major version reads.
class MapBinaryImporterManager {
public:
    static constexpr int kMaxInflatedSize = 64 << 20;

    /// A missing file, or one of an unknown major version, gives an empty model that says so. A damaged one throws.
    static PlivetData Load(const std::string& path);
    static PlivetData Read(ByteView file, const std::string& mapName);
    /// The first importer of a version stays.
    static void RegisterImporter(std::unique_ptr<MapBinaryImporter> importer);
    static Bytes Decompress(ByteView bytes, int64_t startOffset, int originalFileSize, int compressedFileSize);
};

}  // namespace Qelt::Map
