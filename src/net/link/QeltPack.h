#pragma once

#include "net/transport/IPack.h"

namespace Qelt {

/// The codec of the game-server link: the length in clear, then the encrypted body. No flags, index or checksum.
class QeltPack final : public Net::Common::IPack {
public:
    Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) override;
    Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) override;
};

}  // namespace Qelt
