#pragma once

#include "net/crypto/CounterModeCryptoTransform.h"

namespace Crypto {

/// Decrypts the encrypted bytes that one side of a connection receives. Pass them in the order of their arrival.
class AesDecryptor {
public:
    AesDecryptor(ByteView key, ByteView iv) : transform_(key, iv) {}

    Bytes Decrypt(ByteView data) { return transform_.TransformFinalBlock(data); }

private:
    CounterModeCryptoTransform transform_;
};

}  // namespace Crypto
