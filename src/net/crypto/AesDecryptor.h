#pragma once

#include "net/crypto/CounterModeCryptoTransform.h"

namespace Crypto {

/// The key stream of everything that one side receives.
class AesDecryptor {
public:
    AesDecryptor(ByteView key, ByteView iv) : transform_(key, iv) {}

    Bytes Decrypt(ByteView data) { return transform_.TransformFinalBlock(data); }

private:
    CounterModeCryptoTransform transform_;
};

}  // namespace Crypto
