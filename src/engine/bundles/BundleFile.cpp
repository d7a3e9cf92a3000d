/*
 * Turns the bytes of a bundle into a table of assets and unpacks single assets on demand. Open
 * maps a file and passes it to FromBytes, which lets ReadIndex check the index and fill the tables
 * behind Find. Entries are views into the bundle's bytes, not copies, so those bytes must stay
 * alive while an entry is read. Damage inside an asset shows up only in Read, not when the bundle
 * is opened.
 */
#include "engine/bundles/BundleFile.h"

#include "base/ByteReader.h"
#include "base/Compression.h"
#include "base/Digest.h"
#include "base/Strings.h"
#include "engine/storage/MappedFile.h"

namespace {

/// The maximum size of an unpacked asset, in bytes. Without a limit, a file of a few megabytes could expand to
/// gigabytes.
constexpr size_t kLargestAsset = size_t{256} << 20;

}  // namespace

Result<BundleFile> BundleFile::Open(const std::string& file) {
    Result<SharedBytes> bytes = MapFile(file);
    if (!bytes) return Failure{bytes.Error()};
    Result<BundleFile> bundle = FromBytes(std::move(*bytes));
    if (!bundle) return Failure{file + ": " + bundle.Error()};
    return bundle;
}

Result<BundleFile> BundleFile::FromBytes(SharedBytes bytes) {
    BundleFile bundle;
    bundle.bytes_ = std::move(bytes);
    // ByteReader throws when more is requested than is left. This also ends the loops in ReadIndex
    // soon if a count is far too large.
    try {
        if (const Status read = bundle.ReadIndex(); !read) return Failure{read.Error()};
    } catch (const ByteReader::EndOfData&) {
        return Failure{"the bundle is truncated"};
    }
    return bundle;
}

Status BundleFile::ReadIndex() {
    ByteReader file(bytes_.view);
    if (AsText(file.Take(kSignature.size())) != kSignature) return Failure{"this is not a bundle"};
    const auto checksum = file.Read<uint32_t>();
    const ByteView indexBytes = file.Take(file.Read<uint32_t>());
    if (Digest::Crc32(indexBytes) != checksum) return Failure{"the bundle's index is damaged"};

    ByteReader index(indexBytes);
    for (auto left = index.Read<uint32_t>(); left > 0; --left) dependencies_.emplace_back(index.ReadText());
    for (auto left = index.Read<uint32_t>(); left > 0; --left) {
        // Braces evaluate their initializers from left to right, so path, kind and length are read
        // in the format's order. Each Take moves on in the file: with lengths 100 and 40, the
        // second asset starts 100 bytes after the index.
        Entry entry{std::string(index.ReadText()), std::string(index.ReadText()), file.Take(index.Read<uint32_t>())};
        // Must run before the push_back, while the size is still the position of the new entry.
        // "A.png" and "a.png" count as the same path.
        if (!entryOfPath_.emplace(Strings::ToLower(entry.path), entries_.size()).second) {
            return Failure{"the bundle lists " + entry.path + " twice"};
        }
        entries_.push_back(std::move(entry));
    }
    return {};
}

const BundleFile::Entry* BundleFile::Find(std::string_view path) const {
    const auto found = entryOfPath_.find(Strings::ToLower(path));
    return found == entryOfPath_.end() ? nullptr : &entries_[found->second];
}

Result<Bytes> BundleFile::Read(const Entry& entry) {
    const Failure damaged{"the asset is damaged"};
    // Read runs outside the try block of FromBytes, so both numbers must be known to fit before
    // they are read.
    if (entry.stored.size() < 2 * sizeof(uint32_t)) return damaged;
    ByteReader asset(entry.stored);
    const auto checksum = asset.Read<uint32_t>();
    if (Digest::Crc32(entry.stored.last(asset.Remaining())) != checksum) return damaged;

    const auto size = asset.Read<uint32_t>();
    if (size > kLargestAsset) return Failure{"the asset is too large"};
    const ByteView content = asset.Take(asset.Remaining());
    if (content.size() == size) return ToBytes(content);
    return Compression::UnpackLz4Block(content, size);
}
