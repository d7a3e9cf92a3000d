#pragma once

#include "base/ByteReader.h"
#include "map/file/PlivetData.h"

namespace Qelt::Map {

/// Reads map files of one major version.
class MapBinaryImporter {
public:
    explicit MapBinaryImporter(int version) : version_(version) {}
    virtual ~MapBinaryImporter() = default;

    int version() const { return version_; }
    /// Reads the data that follows the file's two version numbers. Throws if the data is damaged.
    virtual PlivetData Load(int minorVersion, const std::string& mapName, ByteReader& reader) const = 0;

private:
    int version_;
};

/// Reads map files. A file begins with a tag. If the tag is "comp", the uncompressed size and the compressed size
/// follow, and the rest of the file is compressed with gzip. The rest consists of the major version, the minor version
/// and the data for the importer of that major version.
class MapBinaryImporterManager {
public:
    static constexpr int kMaxInflatedSize = 64 << 20;

    /// Returns an empty model with a reason in `whyEmpty` if the file is missing or its major version is unknown.
    /// Throws if the data is damaged.
    static PlivetData Load(const std::string& path);
    static PlivetData Read(ByteView file, const std::string& mapName);
    /// Does nothing if there is an importer for that version.
    static void RegisterImporter(std::unique_ptr<MapBinaryImporter> importer);
    static Bytes Decompress(ByteView bytes, int64_t startOffset, int originalFileSize, int compressedFileSize);
};

}  // namespace Qelt::Map
