#pragma once

#include "net/crypto/CounterModeCryptoTransform.h"

namespace Crypto {

/// Encrypts the bytes that one side of a connection sends. Send the bytes in the order in which they were encrypted.
class AesEncryptor {
public:
    AesEncryptor(ByteView key, ByteView iv) : transform_(key, iv) {}

    Bytes Encrypt(ByteView data) { return transform_.TransformFinalBlock(data); }
    void EncryptInPlace(std::span<uint8_t> data) { transform_.TransformBlock(data, data); }

private:
    CounterModeCryptoTransform transform_;
};

}  // namespace Crypto
