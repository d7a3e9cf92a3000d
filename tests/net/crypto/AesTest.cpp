/*
 * Checks AES in counter mode against known key streams, and CRC-32 against its usual check value.
 * Encrypting zeros yields the key stream itself, so the output is compared directly, and
 * decrypting the stream must give the zeros back.
 */
#include <gmock/gmock.h>

#include "base/Strings.h"
#include "net/crypto/AesDecryptor.h"
#include "net/crypto/AesEncryptor.h"
#include "net/crypto/Crc.h"

namespace {

using namespace Crypto;
using testing::StrEq;
using testing::ThrowsMessage;

const Bytes kKey = *Strings::FromHex("000102030405060708090a0b0c0d0e0f");

// The streams are from: head -c 40 /dev/zero | openssl enc -aes-128-ctr -K <key> -iv <counter>
constexpr std::pair<const char*, const char*> kStreamsByCounter[] = {
    {"000102030405060708090a0b0c0d0e0f",
     "0a940bb5416ef045f1c39458c653ea5a0263ec94661872969adafd0f4ba40fdc1a2d94b3111ca5f8"},
    {"0000000000000000ffffffffffffffff",
     "39a7ef0a0a5852a8bfd2032344bf941213189a6ae4ab07ae70a3aabd30be99de8f9429444c8f4b35"},
    {"ffffffffffffffffffffffffffffffff",
     "3c441f32ce07822364d7a2990e50bb13c6a13b37878f5b826f4f8162a1c8d8797346139595c0b41e"},
};

TEST(Aes, IsOneKeyStreamHoweverTheCallsAreCut) {
    // 40 bytes take three blocks, so the counter is raised twice. In the second case the carry
    // passes into the upper 8 bytes, in the third it wraps round to zero.
    for (const auto& [counter, stream] : kStreamsByCounter) {
        AesEncryptor encryptor(kKey, *Strings::FromHex(counter));
        std::string sent;
        // The pieces add up to 40 bytes. The one of 20 runs from byte 6 to 26, across the block
        // border at 16, and the empty one must not move the stream.
        for (const size_t size : {5, 0, 1, 20, 14}) sent += Strings::ToHex(encryptor.Encrypt(Bytes(size)));
        EXPECT_EQ(sent, stream) << counter;

        AesDecryptor decryptor(kKey, *Strings::FromHex(counter));
        EXPECT_EQ(decryptor.Decrypt(*Strings::FromHex(stream)), Bytes(40)) << counter;
    }
}

TEST(Aes, RefusesKeysAndCountersOfOtherSizes) {
    EXPECT_THAT([] { AesEncryptor(kKey, Bytes(15)); },
                ThrowsMessage<std::invalid_argument>(
                    StrEq("Counter size must be same as block size (actual: 15, expected: 16)")));
    EXPECT_THROW(AesDecryptor(kKey, Bytes(17)), std::invalid_argument);
    EXPECT_THROW(AesDecryptor(Bytes(), kKey), std::invalid_argument);
}

TEST(Crc, IsTheStandardOneAsASignedNumber) {
    // The top bit is set, so the signed value is negative.
    EXPECT_EQ(Crc::Crc32(AsBytes("123456789")), static_cast<int32_t>(0xCBF43926));
    EXPECT_EQ(Crc::Crc32({}), 0);
}

}  // namespace
