/*
 * Computes a CRC-32 with zlib and returns its bits as a signed number, so 0xFFFFFFFF becomes -1.
 */
#include "net/crypto/Crc.h"

#include <zlib.h>

namespace Crypto {

int32_t Crc::Crc32(ByteView bytes) { return static_cast<int32_t>(crc32_z(0, bytes.data(), bytes.size())); }

}  // namespace Crypto
