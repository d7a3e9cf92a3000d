/*
 * Wraps zlib and LZ4 for buffers that are in memory as a whole. Sizes are checked first, because
 * the libraries take narrower integers than `size_t`. Packing throws when the input is too large,
 * while unpacking reports bad input as a `Failure`.
 */
#include "base/Compression.h"

#define ZLIB_CONST
#include <lz4.h>
#include <zlib.h>

#include <memory>

#include "base/Format.h"
#include "base/Owned.h"

namespace Compression {
namespace {

/// The value of zlib's parameter `windowBits` for the largest window and the gzip format.
constexpr int kGzipWindow = MAX_WBITS + 16;
// This is zlib's default memory level.
constexpr int kMemoryLevel = 8;

/// The largest size that both libraries accept.
constexpr size_t kMaxInput = LZ4_MAX_INPUT_SIZE;
// In an LZ4 block, one more length byte adds at most 255 bytes of output.
constexpr size_t kMaxLz4Ratio = 255;

void RequirePackable(ByteView data) {
    if (data.size() > kMaxInput) throw std::length_error("too much data to pack at once");
}

}  // namespace

Bytes PackGzip(ByteView data) {
    RequirePackable(data);
    z_stream stream{.next_in = data.data(), .avail_in = static_cast<uInt>(data.size())};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipWindow, kMemoryLevel, Z_DEFAULT_STRATEGY) !=
        Z_OK) {
        throw std::bad_alloc();
    }
    // Frees zlib's internal state on every way out, including exceptions. It is created only after
    // the initialisation has succeeded.
    const Owned<z_stream, deflateEnd> cleanUp(&stream);

    // With room for `deflateBound` bytes, a single call with `Z_FINISH` completes the stream, so
    // no loop is needed.
    Bytes packed(deflateBound(&stream, data.size()));
    stream.next_out = packed.data();
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    return packed;
}

Result<Bytes> UnpackGzipStart(ByteView packed, size_t size) {
    if (packed.size() > kMaxInput) return Failure{"the packed data is too large"};
    z_stream stream{.next_in = packed.data(), .avail_in = static_cast<uInt>(packed.size())};
    if (inflateInit2(&stream, kGzipWindow) != Z_OK) throw std::bad_alloc();
    const Owned<z_stream, inflateEnd> cleanUp(&stream);

    Bytes data;
    // Unpacks in pieces of up to 32 KiB, so memory grows with the actual output and not with the
    // requested `size`.
    for (int state = Z_OK; state != Z_STREAM_END;) {
        uint8_t buffer[32 * 1024];
        stream.next_out = buffer;
        stream.avail_out = sizeof buffer;
        state = inflate(&stream, Z_NO_FLUSH);
        // When the input runs out before the end of the stream, zlib returns `Z_BUF_ERROR`,
        // usually without a message. The fallback text covers this case.
        if (state != Z_OK && state != Z_STREAM_END)
            return Failure{stream.msg ? stream.msg : "the packed data ends too early"};
        data.insert(data.end(), buffer, stream.next_out);
        // Goes on until the stream ends or there is more than `size`. With a `size` of 100,000,
        // four full pieces give 131,072 bytes, which are cut to 100,000. The rest is not unpacked,
        // so damage there and the final checksum go unnoticed.
        if (data.size() <= size) continue;
        data.resize(size);
        break;
    }
    return data;
}

Bytes PackLz4Block(ByteView data) {
    RequirePackable(data);
    const int size = static_cast<int>(data.size());
    // LZ4 cannot run out of space in a buffer of this size.
    Bytes packed(LZ4_compressBound(size));
    packed.resize(LZ4_compress_default(AsText(data).data(), reinterpret_cast<char*>(packed.data()), size,
                                       static_cast<int>(packed.size())));
    return packed;
}

Result<Bytes> UnpackLz4Block(ByteView packed, size_t size) {
    // Rejects impossible sizes before allocating: 10 packed bytes can yield at most 2,550. The
    // first comparison also keeps the product from overflowing 64 bits.
    if (packed.size() > kMaxInput || size > kMaxInput || size > packed.size() * kMaxLz4Ratio) {
        return Failure{Format("an LZ4 block of {0} bytes cannot hold {1}", packed.size(), size)};
    }
    Bytes data(size);
    const int count = LZ4_decompress_safe(AsText(packed).data(), reinterpret_cast<char*>(data.data()),
                                          static_cast<int>(packed.size()), static_cast<int>(size));
    // The count is negative if the block is malformed or needs more room, and smaller than `size`
    // if it holds less.
    if (count != static_cast<int>(size))
        return Failure{Format("the LZ4 block is damaged or does not hold {0} bytes", size)};
    return data;
}

}  // namespace Compression
