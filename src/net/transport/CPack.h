#pragma once

#include "net/transport/IPack.h"

namespace Net::Common {

/// The default codec of clients and servers. The body of a frame is one byte with the frame's number and flags, a
/// checksum of four bytes, and the payload. `Encode` encrypts about 30 % of the frames, chosen at random. `Encode`
/// ignores `cccFlag`, does not compress and writes 0 as the checksum. `Decode` supports all flags.
class CPack final : public IPack {
public:
    Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) override;
    Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) override;
};

}  // namespace Net::Common
