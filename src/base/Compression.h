#pragma once

#include "base/Bytes.h"
#include "base/Result.h"

/// Packs and unpacks data. The unpacking functions are safe for untrusted data and fail if the data is malformed.
namespace Compression {

Bytes PackGzip(ByteView data);
/// Returns at most the first `size` bytes of the unpacked data.
Result<Bytes> UnpackGzipStart(ByteView packed, size_t size);

/// Packs a raw LZ4 block. `UnpackLz4Block` needs the unpacked size, which the block does not contain.
Bytes PackLz4Block(ByteView data);
/// Fails unless the block holds exactly `size` bytes. May not notice damage, because the block has no checksum.
Result<Bytes> UnpackLz4Block(ByteView packed, size_t size);

}  // namespace Compression
