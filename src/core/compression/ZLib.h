#pragma once

#include "base/Bytes.h"

namespace Crypto {

/// Compresses frames and manifests. The format, despite the class name: the plain size as four big-endian bytes, then
/// one LZ4 block.
class ZLib {
public:
    static constexpr size_t kMaxPlainSize = size_t{64} << 20;

    /// Throws if `unzip` is larger than `kMaxPlainSize`.
    static Bytes Zip(ByteView unzip);

    /// Throws if the block is corrupt or does not have the stated size. A false size allocates no memory.
    static Bytes UnZip(ByteView zip);
};

}  // namespace Crypto
