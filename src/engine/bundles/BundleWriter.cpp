/*
 * Builds a bundle in memory from assets added one by one. Store packs the content, AddStored
 * appends to an index part and an asset part, and Finish joins both behind the header. Finish also
 * resets the count and takes the collected parts, so it comes after the last asset.
 */
#include "engine/bundles/BundleWriter.h"

#include "base/Compression.h"
#include "base/Digest.h"
#include "engine/bundles/BundleFile.h"
#include "engine/content/Content.h"

namespace {

uint32_t SizeOf(ByteView bytes) {
    // A plain cast would wrap around: 4 GiB would be written as length 0.
    if (!std::in_range<uint32_t>(bytes.size())) throw std::length_error("too large for a bundle");
    return static_cast<uint32_t>(bytes.size());
}

}  // namespace

Bytes BundleWriter::Store(ByteView content) {
    // Content that hardly shrinks is stored uncompressed, which is faster to read.
    const Bytes compressed = Compression::PackLz4Block(content);
    // For 800 bytes the limit is 700: 699 compressed bytes are used, 700 are not. Compressed
    // content is thus shorter than the original in every case, which lets BundleFile::Read
    // recognize uncompressed content by its equal length.
    const bool shrinks = compressed.size() < content.size() - content.size() / 8;
    ByteWriter writer;
    writer.Write(SizeOf(content));
    writer.Append(shrinks ? ByteView(compressed) : content);
    const Bytes body = writer.Finish();
    // The writer is reused after Finish, here for the checksum of length and content together.
    writer.Write(Digest::Crc32(body));
    writer.Append(body);
    return writer.Finish();
}

void BundleWriter::Add(std::string_view path, ByteView content) {
    AddStored(path, Content::EndingOf(path), Store(content));
}

// The index holds lengths but no offsets, so both parts must grow in the same order. Paths must
// differ in more than letter case, or BundleFile rejects the bundle.
void BundleWriter::AddStored(std::string_view path, std::string_view kind, ByteView stored) {
    ++assetCount_;
    entries_.WriteText(path);
    entries_.WriteText(kind);
    entries_.Write(SizeOf(stored));
    assets_.Append(stored);
}

Bytes BundleWriter::Finish(const std::vector<std::string>& dependencies) {
    ByteWriter writer;
    writer.Write(static_cast<uint32_t>(dependencies.size()));
    for (const std::string& name : dependencies) writer.WriteText(name);
    writer.Write(std::exchange(assetCount_, 0));
    writer.Append(entries_.Finish());
    const Bytes index = writer.Finish();

    writer.Append(AsBytes(BundleFile::kSignature));
    writer.Write(Digest::Crc32(index));
    writer.Write(SizeOf(index));
    writer.Append(index);
    writer.Append(assets_.Finish());
    return writer.Finish();
}
