#pragma once

#include "base/Bytes.h"

/// Message digests as raw bytes; `Strings::ToHex` spells them. MD5 and SHA-1 only serve formats that ask for them.
namespace Digest {

Bytes Md5(ByteView data);
Bytes Sha1(ByteView data);
Bytes Sha256(ByteView data);

/// Quick, and good only for noticing damage.
uint32_t Crc32(ByteView data);

}  // namespace Digest

/// Unpredictable bytes, fit for keys and identifiers. Throws if the system has none to give.
Bytes SecureRandomBytes(size_t count);
