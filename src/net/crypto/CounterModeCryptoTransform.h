#pragma once

#include <memory>

#include "base/Bytes.h"

struct evp_cipher_ctx_st;

namespace Crypto {

/// AES in counter mode with a 128-bit big-endian counter. One object is one key stream that no call restarts, so two
/// peers stay in step only while the same bytes pass through both. Not for two threads at once.
class CounterModeCryptoTransform {
public:
    static constexpr size_t kBlockSize = 16;

    /// Throws unless the key has 16, 24 or 32 bytes and the counter 16.
    CounterModeCryptoTransform(ByteView key, ByteView counter);

    static constexpr size_t InputBlockSize() { return kBlockSize; }
    static constexpr size_t OutputBlockSize() { return kBlockSize; }
    static constexpr bool CanTransformMultipleBlocks() { return true; }
    static constexpr bool CanReuseTransform() { return false; }

    /// Takes any number of bytes and returns that number. `output` may be the input itself, and must be as long.
    size_t TransformBlock(ByteView input, std::span<uint8_t> output);
    Bytes TransformFinalBlock(ByteView input);

private:
    std::unique_ptr<evp_cipher_ctx_st, void (*)(evp_cipher_ctx_st*)> cipher_;
};

}  // namespace Crypto
