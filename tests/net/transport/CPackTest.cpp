/*
 * Checks the codec that turns messages into frames and back, and the pool of buffers of one size.
 * A frame is a four-byte length followed by the body that Decode takes: one byte with flags and a
 * five-bit index, four checksum bytes, then the payload. Encryptor and decryptor start from the
 * same key and advance with each encrypted payload, so both must process the same payloads in the
 * same order.
 */
#include "net/transport/CPack.h"

#include <gmock/gmock.h>

#include "base/Strings.h"
#include "core/compression/ZLib.h"
#include "net/crypto/Crc.h"
#include "net/transport/BufferManager.h"
#include "net/transport/NetHelper.h"

namespace {

using Helper::NetHelper;
using namespace Net::Common;

class CPackTest : public testing::Test {
protected:
    const Bytes key = Bytes(16, 9);
    const Bytes message = ToBytes("again and again and again and again");
    Crypto::AesEncryptor encryptor{key, key};
    Crypto::AesDecryptor decryptor{key, key};
    CPack pack;

    // Compression comes before encryption, and the checksum covers the payload as sent; without
    // its flag it must be zero.
    Bytes BodyWith(uint8_t flags) {
        Bytes payload = flags & NetHelper::CCC_Compress ? Crypto::ZLib::Zip(message) : message;
        if (flags & NetHelper::CCC_Crypto) payload = encryptor.Encrypt(payload);
        const auto check = NetHelper::ToBytes(flags & NetHelper::CCC_Crc ? Crypto::Crc::Crc32(payload) : 0);
        payload.insert(payload.begin(), {flags, check[0], check[1], check[2], check[3]});
        return payload;
    }
};

TEST_F(CPackTest, EncryptsThreeFramesInTenAndDecryptsThem) {
    int encrypted = 0;
    for (int sent = 0; sent < 10000; ++sent) {
        const int index = sent % kFrameIndexCount;
        const Bytes frame = pack.Encode(message, encryptor, index, kDefaultCCCFlag);
        // 35 message bytes give 40: the length leaves out its own four bytes.
        ASSERT_EQ(NetHelper::ToInt32(frame), static_cast<int>(message.size()) + 5);
        ASSERT_EQ(frame[4] & ~NetHelper::CCC_Crypto, index);
        ASSERT_EQ(pack.Decode(ByteView(frame).subspan(4), decryptor, index), message);
        encrypted += frame[4] != index;
    }
    // For independent choices the standard deviation is about 46, so 400 leaves ample room.
    EXPECT_NEAR(encrypted, 3000, 400);
}

TEST_F(CPackTest, ReadsEveryCombinationOfFlags) {
    for (int flags = 0; flags <= 0xE0; flags += 0x20) {
        EXPECT_EQ(pack.Decode(BodyWith(flags | 30), decryptor, 30), message) << flags;
    }
}

TEST_F(CPackTest, RefusesInvalidBodiesWithoutAdvancingTheKeyStream) {
    const std::pair<const char*, const char*> errorsByBody[] = {
        {"", "Recv Decode data null"},
        {"02000000", "Recv Decode data null"},
        {"4300000000aa", "Recv error idx 3   lidx2"},
        {"42ffffffffaa", "Recv error crc32 -1   ncrc320"},
        {"620100000061", "Recv error crc32 1   ncrc32-390611389"},
        {"82000000007fffffff00", "LZ4 block is corrupted, or invalid length has been given."},
    };
    // Decode expects index 2, so 0x43 fails with index 3. Bodies of under five bytes have no
    // complete header.
    for (const auto& entry : errorsByBody) {
        EXPECT_THAT([&] { pack.Decode(*Strings::FromHex(entry.first), decryptor, 2); },
                    testing::ThrowsMessage<std::runtime_error>(testing::StrEq(entry.second)));
    }
    // Decodes only if the refused bodies, some marked as encrypted, left the decryptor at its
    // start.
    EXPECT_EQ(pack.Decode(BodyWith(NetHelper::CCC_Crypto), decryptor, 0), message);
}

TEST(BufferManager, KeepsOnlyBuffersOfItsOwnSize) {
    BufferManager::Push(Bytes(4096, 1));
    BufferManager::Push(Bytes(8192, 2));
    // The 8192-byte buffer, though pushed last, is not kept, and the second Pop finds the pool
    // empty.
    EXPECT_EQ(BufferManager::Pop(), Bytes(4096, 1));
    EXPECT_EQ(BufferManager::Pop().size(), 4096u);
}

}  // namespace
