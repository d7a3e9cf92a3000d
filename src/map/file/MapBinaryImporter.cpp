/*
 * Turns the bytes of a map file into a `PlivetData`. `Load` fetches the bytes and passes them to
 * `Read`, which unpacks them if necessary, reads both version numbers and hands the same reader to
 * the importer for the major version. Importers sit in one shared table, so another one must be
 * registered before a file that needs it is read.
 */
#include "map/file/MapBinaryImporter.h"

#include <map>

#include "base/Compression.h"
#include "base/Format.h"
#include "base/Immortal.h"
#include "map/file/MapBinaryImporterV1.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/file/Paths.h"
#include "map/file/Primitives.h"

namespace Qelt::Map {
namespace {

struct Importers {
    // Version 1 is taken from the start, so `RegisterImporter` cannot replace it.
    Importers() { byVersion[1] = std::make_unique<MapBinaryImporterV1>(); }

    std::map<int, std::unique_ptr<MapBinaryImporter>> byVersion;
};
Immortal<Importers> gImporters;

// Callers tell this result from a loaded map by `whyEmpty`, so `why` must not be empty.
PlivetData EmptyModel(std::string why) {
    PlivetData model;
    model.whyEmpty = std::move(why);
    return model;
}

}  // namespace

PlivetData MapBinaryImporterManager::Load(const std::string& path) {
    const std::optional<Bytes> file = Utils::GetBytes(path);
    return file ? Read(*file, Utils::GetPathName(path, /*includeExtension=*/false))
                : EmptyModel("there is no such file");
}

PlivetData MapBinaryImporterManager::Read(ByteView file, const std::string& mapName) {
    ByteReader reader(file);
    // Declared outside the block so that the bytes outlive the reader that is set to them.
    Bytes inflated;
    if (Utils::ReadString(reader) == "comp") {
        const int originalFileSize = reader.Read<int>();
        const int compressedFileSize = reader.Read<int>();
        // The compressed block is located from the end: in a file of 1000 bytes with a compressed
        // size of 900, it starts at 100.
        inflated = Decompress(file, std::ssize(file) - compressedFileSize, originalFileSize, compressedFileSize);
        reader = ByteReader(inflated);
    }

    const int majorVersion = reader.Read<int>();
    const int minorVersion = reader.Read<int>();
    const auto& importers = gImporters->byVersion;
    if (!importers.contains(majorVersion)) return EmptyModel(Format("its version {0} is unknown", majorVersion));
    return importers.at(majorVersion)->Load(minorVersion, mapName, reader);
}

void MapBinaryImporterManager::RegisterImporter(std::unique_ptr<MapBinaryImporter> importer) {
    const int version = importer->version();
    gImporters->byVersion.try_emplace(version, std::move(importer));
}

Bytes MapBinaryImporterManager::Decompress(ByteView bytes, int64_t startOffset, int originalFileSize,
                                           int compressedFileSize) {
    // The offset is negative if the header claims more compressed bytes than the file has.
    if (startOffset < 0 || compressedFileSize < 0 || startOffset + compressedFileSize > std::ssize(bytes)) {
        throw ByteReader::EndOfData();
    }
    // Checked before unpacking, so a damaged header cannot demand a huge buffer.
    if (originalFileSize < 0 || originalFileSize > kMaxInflatedSize) {
        throw std::runtime_error(Format("it claims to hold {0} bytes", originalFileSize));
    }
    return std::move(*Compression::UnpackGzipStart(bytes.subspan(startOffset, compressedFileSize), originalFileSize));
}

}  // namespace Qelt::Map
