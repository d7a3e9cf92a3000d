#pragma once

#include "base/Bytes.h"

namespace Crypto {

class Crc {
public:
    /// Returns the same CRC-32 as zlib, but as a signed number.
    static int32_t Crc32(ByteView bytes);
};

}  // namespace Crypto
