#pragma once

#include "base/Bytes.h"

namespace Crypto {

class Crc {
public:
    /// Returns the standard CRC-32, the one of zlib, as a signed number.
    static int32_t Crc32(ByteView bytes);
};

}  // namespace Crypto
