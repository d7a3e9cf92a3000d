#pragma once

#include "net/transport/IPack.h"

namespace Qelt {

/// The codec of the game server's frames: the unencrypted length, then the encrypted body. Uses neither flags nor frame
/// numbers.
class QeltPack final : public Net::Common::IPack {
public:
    Bytes Encode(ByteView message, Crypto::AesEncryptor& encryptor, int sendIndex, uint8_t cccFlag) override;
    Bytes Decode(ByteView body, Crypto::AesDecryptor& decryptor, int receiveIndex) override;
};

}  // namespace Qelt
