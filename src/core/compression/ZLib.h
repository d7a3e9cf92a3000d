#pragma once

#include "base/Bytes.h"

namespace Crypto {

/// The packed form of frames and manifests: the plain size as four big-endian bytes, then, despite the class's name,
/// one LZ4 block.
class ZLib {
public:
    static constexpr size_t kMaxPlainSize = size_t{64} << 20;

    /// Throws above `kMaxPlainSize`.
    static Bytes Zip(ByteView unzip);

    /// Throws unless the block holds exactly the stated size; a size that it cannot hold allocates nothing.
    static Bytes UnZip(ByteView zip);
};

}  // namespace Crypto
