#pragma once

#include "base/Bytes.h"

namespace Crypto {

class Crc {
public:
    /// The standard reflected CRC-32, signed as the wire carries it.
    static int32_t Crc32(ByteView bytes);
};

}  // namespace Crypto
