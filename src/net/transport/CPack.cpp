/*
 * Turns messages into frames and back. `Encode` copies the message behind the head, may encrypt it
 * there and adds the length prefix. `Decode` takes a body without that prefix, checks its head
 * before it touches the payload, and then decrypts before it unzips.
 */
#include "net/transport/CPack.h"

#include <algorithm>
#include <random>
#include <stdexcept>

#include "base/Format.h"
#include "core/compression/ZLib.h"
#include "net/crypto/Crc.h"
#include "net/transport/NetHelper.h"

namespace Net::Common {
namespace {

using Helper::NetHelper;

constexpr uint8_t kIndexBits = 0x1F;
constexpr size_t kCheckOffset = 1;
constexpr size_t kPayloadOffset = 5;
constexpr double kEncryptedShare = 0.3;

bool DrawEncryption() {
    // One generator for each thread, so that concurrent calls need no lock.
    thread_local std::minstd_rand random(std::random_device{}());
    return std::bernoulli_distribution(kEncryptedShare)(random);
}

void CheckHead(ByteView body, int receiveIndex) {
    if (body.size() < kPayloadOffset) throw std::runtime_error("Recv Decode data null");

    // Five bits hold 0 to 31, so the caller must pass a `receiveIndex` that is already wrapped to
    // this range: `Encode` writes a `sendIndex` of 33 as 1.
    const int index = body[0] & kIndexBits;
    if (index != receiveIndex) throw std::runtime_error(Format("Recv error idx {0}   lidx{1}", index, receiveIndex));

    const int32_t check = NetHelper::ToInt32(body, kCheckOffset);
    // The checksum covers the payload as received, still encrypted or compressed. A frame without
    // the flag must carry 0, or it is refused.
    const int32_t expected = body[0] & NetHelper::CCC_Crc ? Crypto::Crc::Crc32(body.subspan(kPayloadOffset)) : 0;
    if (check != expected) throw std::runtime_error(Format("Recv error crc32 {0}   ncrc32{1}", check, expected));
}

}  // namespace

Bytes CPack::Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t) {
    Bytes body(kPayloadOffset + message.size());
    body[0] = sendIndex & kIndexBits;
    const auto payload = std::span(body).subspan(kPayloadOffset);
    std::ranges::copy(message, payload.begin());
    if (DrawEncryption()) {
        body[0] |= NetHelper::CCC_Crypto;
        encryptor.EncryptInPlace(payload);
    }
    return NetHelper::WithLengthPrefix(body);
}

Bytes CPack::Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) {
    CheckHead(body, receiveIndex);
    const ByteView payload = body.subspan(kPayloadOffset);
    Bytes plain = body[0] & NetHelper::CCC_Crypto ? decryptor.Decrypt(payload) : ToBytes(payload);
    if (body[0] & NetHelper::CCC_Compress) return Crypto::ZLib::UnZip(plain);
    return plain;
}

}  // namespace Net::Common
