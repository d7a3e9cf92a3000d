#pragma once

#include "base/Bytes.h"
#include "net/crypto/AesDecryptor.h"
#include "net/crypto/AesEncryptor.h"

namespace Net::Common {

/// Frames are numbered 0 to 30 in each direction, then 0 again.
inline constexpr int kFrameIndexCount = 31;

/// The flag byte of a client or server that was given no other: compression, encryption and checksum.
inline constexpr uint8_t kDefaultCCCFlag = 0xE0;

/// No frame's body is accepted above this size.
inline constexpr size_t kMaxFrameSize = size_t{64} << 20;

/// Turns messages into frames and back. One codec may serve many connections at once: the key streams are theirs.
class IPack {
public:
    virtual ~IPack() = default;

    /// The whole frame, its length prefix included.
    virtual Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) = 0;

    /// The message in a frame's body (the frame without its prefix). Throws when the body is not sound.
    virtual Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) = 0;
};

}  // namespace Net::Common
