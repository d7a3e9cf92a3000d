/*
 * Packs bytes into one LZ4 block behind a size prefix and unpacks them again. A raw LZ4 block does
 * not record its plain size, so `UnZip` depends on the prefix that `Zip` writes.
 */
#include "core/compression/ZLib.h"

#include <stdexcept>

#include "base/ByteWriter.h"
#include "base/Compression.h"

namespace Crypto {
namespace {

constexpr size_t kHeadSize = 4;
constexpr const char* kCorrupted = "LZ4 block is corrupted, or invalid length has been given.";

}  // namespace

Bytes ZLib::Zip(ByteView unzip) {
    if (unzip.size() > kMaxPlainSize) throw std::length_error("Too many bytes for one LZ4 block");
    ByteWriter zip;
    // The highest byte comes first: a size of 300 is written as 00 00 01 2C.
    for (const int shift : {24, 16, 8, 0}) zip.Write(static_cast<uint8_t>(unzip.size() >> shift));
    zip.Append(Compression::PackLz4Block(unzip));
    return zip.Finish();
}

Bytes ZLib::UnZip(ByteView zip) {
    if (zip.size() < kHeadSize) throw std::runtime_error(kCorrupted);
    size_t plainSize = 0;
    // Reverses the prefix of `Zip`: 00 00 01 2C gives 0, 0, 1 and then 1 * 256 + 44 = 300.
    for (const uint8_t byte : zip.first(kHeadSize)) plainSize = plainSize << 8 | byte;
    if (plainSize > kMaxPlainSize) throw std::runtime_error(kCorrupted);

    Result<Bytes> plain = Compression::UnpackLz4Block(zip.subspan(kHeadSize), plainSize);
    if (!plain) throw std::runtime_error(kCorrupted);
    return std::move(*plain);
}

}  // namespace Crypto
