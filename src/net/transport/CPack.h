#pragma once

#include "net/transport/IPack.h"

namespace Net::Common {

/// The codec of every client and server that was given no other. A body is one byte of index and flags, four of
/// checksum, and the payload. It encrypts three frames in ten, and reads every combination of the flags.
class CPack final : public IPack {
public:
    Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) override;
    Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) override;
};

}  // namespace Net::Common
