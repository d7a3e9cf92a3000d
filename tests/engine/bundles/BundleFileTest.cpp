/*
 * Writes a small bundle with BundleWriter, reads it back with BundleFile and then damages it in
 * every single bit and at every length. ReadAll turns a failure at either stage, opening the
 * bundle or reading one asset, into an empty optional, so the damage tests need not know where it
 * is noticed. The size limit is tested on a hand-made asset that bypasses the writer.
 */
#include "engine/bundles/BundleFile.h"

#include <gmock/gmock.h>

#include "base/Digest.h"
#include "engine/bundles/BundleWriter.h"

namespace {

const std::string kShrinks(500, 'a');
const std::string kStays = "too short to shrink";

// Holds one asset that compresses, one that does not and one without content, under names in mixed
// case. The lookup test asks for the same names in lower case.
Bytes SampleBundle() {
    BundleWriter writer;
    writer.Add("Assets/Vt6/Long.TXT", AsBytes(kShrinks));
    writer.Add("Assets/short.bytes", AsBytes(kStays));
    writer.Add("Assets/empty.bytes", {});
    return writer.Finish({"other.ab"});
}

/// Returns the whole content of a file; nothing if any part of it is rejected.
std::optional<std::string> ReadAll(Bytes file) {
    const Result<BundleFile> bundle = BundleFile::FromBytes(SharedBytes::Own(std::move(file)));
    if (!bundle) return std::nullopt;
    // Joins the assets in the order of the entries. The comparison with kShrinks + kStays
    // therefore needs the long asset to come before the short one; the empty one adds nothing
    // wherever it stands.
    std::string all;
    for (const BundleFile::Entry& entry : bundle->Entries()) {
        const Result<Bytes> content = bundle->Read(entry);
        if (!content) return std::nullopt;
        all += AsText(*content);
    }
    return all;
}

TEST(BundleFile, CompressesAssetsAndFindsThemInAnyLetterCase) {
    const BundleFile bundle = *BundleFile::FromBytes(SharedBytes::Own(SampleBundle()));

    EXPECT_THAT(bundle.Dependencies(), testing::ElementsAre("other.ab"));
    // The whole bundle, with three assets and its tables, is smaller than the 500 letters of one
    // asset, which is possible only if they were compressed.
    EXPECT_LT(bundle.AllBytes().size(), kShrinks.size());
    EXPECT_EQ(bundle.Find("assets/missing.txt"), nullptr);
    const BundleFile::Entry* compressed = bundle.Find("assets/vt6/long.txt");
    ASSERT_NE(compressed, nullptr);
    EXPECT_EQ(compressed->kind, ".txt");
    EXPECT_EQ(AsText(*bundle.Read(*compressed)), kShrinks);
}

TEST(BundleFile, RejectsAnAssetThatExpandsToAGigabyte) {
    ByteWriter writer;
    // The stored form is a checksum, the expanded size and the data. The size claims 1 GiB, while
    // 5 MiB follow.
    writer.Write(uint32_t{1} << 30);
    writer.Append(Bytes(5 << 20));
    const Bytes body = writer.Finish();
    // The checksum is correct so that the size is what gets rejected. Reusing the writer relies on
    // Finish having left it empty.
    writer.Write(Digest::Crc32(body));
    writer.Append(body);
    const Bytes stored = writer.Finish();

    EXPECT_EQ(BundleFile::Read({.stored = stored}).Error(), "the asset is too large");
}

TEST(BundleFile, DetectsEveryFlippedBitAndEveryTruncation) {
    const Bytes sound = SampleBundle();
    // If the intact bundle could not be read, every check below would pass for the wrong reason.
    ASSERT_EQ(ReadAll(sound), kShrinks + kStays);
    for (size_t bit = 0; bit < sound.size() * 8; ++bit) {
        Bytes damaged = sound;
        // The remainder is taken before the shift: bit 13 flips 0x20 in byte 1.
        damaged[bit / 8] ^= 1 << bit % 8;
        EXPECT_EQ(ReadAll(damaged), std::nullopt) << "bit " << bit;
    }
    for (size_t size = 0; size < sound.size(); ++size) {
        EXPECT_EQ(ReadAll(ToBytes(ByteView(sound).first(size))), std::nullopt) << "size " << size;
    }
}

}  // namespace
