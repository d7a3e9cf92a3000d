/*
 * Checks that UnZip restores what Zip packed and refuses a block whose stated size is false.
 */
#include "core/compression/ZLib.h"

#include <gmock/gmock.h>

#include "base/Strings.h"

namespace {

using Crypto::ZLib;

TEST(ZLib, PutsTheBigEndianSizeBeforeTheBlock) {
    // 0x010203 is 66051 bytes, which makes the four size bytes 0, 1, 2 and 3.
    const Bytes plain(0x010203, 'a');
    const Bytes zip = ZLib::Zip(plain);
    EXPECT_THAT(ByteView(zip).first(4), testing::ElementsAre(0, 1, 2, 3));
    EXPECT_LT(zip.size(), 1000u);
    EXPECT_EQ(ZLib::UnZip(zip), plain);
    EXPECT_EQ(ZLib::UnZip(ZLib::Zip({})), Bytes());
}

TEST(ZLib, RejectsAFalseSize) {
    EXPECT_EQ(ZLib::UnZip(*Strings::FromHex("0000000330616263")), ToBytes("abc"));
    // The complete entries repeat the block that gave abc; sizes 2 and 4 miss its length by one.
    for (const char* zip : {"", "000003", "00000003", "0000000230616263", "0000000430616263", "03ffffff30616263",
                            "7fffffff30616263", "ffffffff30616263"}) {
        EXPECT_THAT([&] { ZLib::UnZip(*Strings::FromHex(zip)); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("LZ4 block is corrupted")))
            << zip;
    }
}

}  // namespace
