#pragma once

#include "base/Bytes.h"
#include "base/Result.h"

/// Unpacking trusts nothing in its input: damaged, cut or oversized data is a failure, and memory grows only as far as
/// the input can really fill it.
namespace Compression {

Bytes PackGzip(ByteView data);
Result<Bytes> UnpackGzip(ByteView packed, size_t maxSize);
/// Unpacks only the first `size` bytes and leaves out the rest.
Result<Bytes> UnpackGzipStart(ByteView packed, size_t size);

Bytes PackZlib(ByteView data);
Result<Bytes> UnpackZlib(ByteView packed, size_t maxSize);

/// One block without a frame, so its reader must be told the size.
Bytes PackLz4Block(ByteView data);
/// Fails unless the block holds exactly `size` bytes.
Result<Bytes> UnpackLz4Block(ByteView packed, size_t size);

}  // namespace Compression
