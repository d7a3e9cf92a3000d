#pragma once

#include "base/Bytes.h"

/// Use MD5 only for formats that require it.
namespace Digest {

Bytes Md5(ByteView data);
Bytes Sha256(ByteView data);

/// Detects accidental damage, not tampering.
uint32_t Crc32(ByteView data);

}  // namespace Digest

/// Throws if the system cannot provide secure random bytes.
Bytes SecureRandomBytes(size_t count);
