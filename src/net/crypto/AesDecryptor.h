#pragma once

#include "net/crypto/CounterModeCryptoTransform.h"

namespace Crypto {

/// Decrypts the bytes that one side of a connection receives. Pass the bytes in the order in which they arrive.
class AesDecryptor {
public:
    AesDecryptor(ByteView key, ByteView iv) : transform_(key, iv) {}

    Bytes Decrypt(ByteView data) { return transform_.TransformFinalBlock(data); }

private:
    CounterModeCryptoTransform transform_;
};

}  // namespace Crypto
