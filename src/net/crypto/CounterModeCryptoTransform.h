#pragma once

#include <memory>

#include "base/Bytes.h"

struct evp_cipher_ctx_st;

namespace Crypto {

/// AES in counter mode with a 128-bit big-endian counter. Each call continues the key stream of the previous call, so
/// both peers must process the same bytes in the same order. Not thread-safe.
class CounterModeCryptoTransform {
public:
    static constexpr size_t kBlockSize = 16;

    /// Throws unless `key` has 16, 24 or 32 bytes and `counter` has 16 bytes.
    CounterModeCryptoTransform(ByteView key, ByteView counter);

    static constexpr size_t InputBlockSize() { return kBlockSize; }
    static constexpr size_t OutputBlockSize() { return kBlockSize; }
    static constexpr bool CanTransformMultipleBlocks() { return true; }
    static constexpr bool CanReuseTransform() { return false; }

    /// Writes `input.size()` bytes to `output` and returns their number. `output` may be the same memory as `input`.
    size_t TransformBlock(ByteView input, std::span<uint8_t> output);
    Bytes TransformFinalBlock(ByteView input);

private:
    std::unique_ptr<evp_cipher_ctx_st, void (*)(evp_cipher_ctx_st*)> cipher_;
};

}  // namespace Crypto
