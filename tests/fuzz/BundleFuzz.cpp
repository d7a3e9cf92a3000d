// The readers of bundles. Checksums reject nearly all changed files, so the input is also tested with correct
// checksums, as an attacker would create them.

#include "base/ByteWriter.h"
#include "base/Digest.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/ShippedHashes.h"

namespace {

void ReadAll(Bytes file) {
    (void)ShippedHashes::FromBundle(file);
    const Result<BundleFile> bundle = BundleFile::FromBytes(SharedBytes::Own(std::move(file)));
    if (!bundle) return;
    for (const BundleFile::Entry& entry : bundle->Entries()) (void)bundle->Read(*bundle->Find(entry.path));
}

Bytes AsIndexAndAssets(ByteView input) {
    ByteWriter file;
    file.Append(AsBytes(BundleFile::kSignature));
    file.Write(Digest::Crc32(input));
    file.Write(static_cast<uint32_t>(input.size()));
    file.Append(input);
    file.Append(input);
    return file.Finish();
}

Bytes AsOnlyAsset(ByteView input) {
    ByteWriter stored;
    stored.Write(Digest::Crc32(input));
    stored.Append(input);
    BundleWriter bundle;
    bundle.AddStored("hashes.txt", ".txt", stored.Finish());
    return bundle.Finish();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const ByteView input(data, size);
    ReadAll(ToBytes(input));
    ReadAll(AsIndexAndAssets(input));
    ReadAll(AsOnlyAsset(input));
    return 0;
}
