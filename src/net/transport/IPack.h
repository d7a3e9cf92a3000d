#pragma once

#include "base/Bytes.h"
#include "net/crypto/AesDecryptor.h"
#include "net/crypto/AesEncryptor.h"

namespace Net::Common {

/// The frames of each direction are numbered from 0 to 30, then from 0 again.
inline constexpr int kFrameIndexCount = 31;

/// The default flags: compression, encryption and checksum.
inline constexpr uint8_t kDefaultCCCFlag = 0xE0;

/// The maximum size of a received frame's body.
inline constexpr size_t kMaxFrameSize = size_t{64} << 20;

/// Encodes messages as frames and decodes them. Many connections may share a codec, because a codec has no state.
class IPack {
public:
    virtual ~IPack() = default;

    /// Returns the whole frame, including the length prefix.
    virtual Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) = 0;

    /// Returns the message in a frame's body, which is the frame without its length prefix. Throws if the body is
    /// invalid.
    virtual Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) = 0;
};

}  // namespace Net::Common
