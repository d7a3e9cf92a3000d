#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Result.h"
#include "base/SharedBytes.h"

/// The file format of bundles. An open file is immutable and can be read from any thread.
///
///     file    "MUSTERB1", CRC-32 of the index, length of the index, the index, the assets in the index's order
///     index   count and names of the bundles needed; count of the assets and, for each, path, kind and length
///     asset   CRC-32 of the rest, unpacked length, content
///
/// The content of an asset is uncompressed if its length equals the unpacked length. Otherwise it is an LZ4 block.
/// Numbers are 32 bits wide and little-endian. Each text is preceded by its length.
class BundleFile {
public:
    static constexpr std::string_view kSignature = "MUSTERB1";

    struct Entry {
        /// In the original letter case, because the asset's name is taken from the path.
        std::string path;
        /// The file extension that selects the asset's decoder, such as ".prefab".
        std::string kind;
        ByteView stored;
    };

    /// Maps the file into memory and reads only its index.
    static Result<BundleFile> Open(const std::string& file);
    static Result<BundleFile> FromBytes(SharedBytes bytes);

    const std::vector<std::string>& Dependencies() const { return dependencies_; }
    const std::vector<Entry>& Entries() const { return entries_; }
    /// Ignores letter case. Returns null if the bundle does not contain the path.
    const Entry* Find(std::string_view path) const;

    /// Fails if the asset is damaged or too large.
    static Result<Bytes> Read(const Entry& entry);

    ByteView AllBytes() const { return bytes_.view; }

private:
    Status ReadIndex();

    SharedBytes bytes_;
    std::vector<std::string> dependencies_;
    std::vector<Entry> entries_;
    std::unordered_map<std::string, size_t> entryOfPath_;
};
