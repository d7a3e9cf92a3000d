#pragma once

#include "base/Bytes.h"
#include "base/Result.h"

/// Packs and unpacks data. The unpacking functions accept untrusted data: they fail if the data is damaged, truncated
/// or too large, and a false size in the data cannot cause a large allocation.
namespace Compression {

Bytes PackGzip(ByteView data);
Result<Bytes> UnpackGzip(ByteView packed, size_t maxSize);
/// Unpacks at most `size` bytes and ignores the rest.
Result<Bytes> UnpackGzipStart(ByteView packed, size_t size);

Bytes PackZlib(ByteView data);
Result<Bytes> UnpackZlib(ByteView packed, size_t maxSize);

/// Packs a raw LZ4 block. `UnpackLz4Block` needs the unpacked size, which the block does not contain.
Bytes PackLz4Block(ByteView data);
/// Fails unless the block holds exactly `size` bytes.
Result<Bytes> UnpackLz4Block(ByteView packed, size_t size);

}  // namespace Compression
