#pragma once

#include "base/Bytes.h"

namespace Crypto {

/// The compression of received network messages and of bundle manifests. Despite the class name, the format is LZ4: the
/// plain size as four big-endian bytes, then one LZ4 block.
class ZLib {
public:
    static constexpr size_t kMaxPlainSize = size_t{64} << 20;

    /// Throws if `unzip` is larger than `kMaxPlainSize`.
    static Bytes Zip(ByteView unzip);

    /// Throws if the data is corrupt or does not have the stated size. Rejects an impossible size before allocating
    /// memory.
    static Bytes UnZip(ByteView zip);
};

}  // namespace Crypto
