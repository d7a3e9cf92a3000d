#pragma once

#include <algorithm>
#include <cassert>
#include <cstring>
#include <stdexcept>

#include "base/Bytes.h"

namespace ProtoBuf {

class ByteArray {
public:
    static constexpr size_t CopyThreshold = 12;

    /// Both ranges must be inside their arrays and must not overlap.
    static void Copy(ByteView src, size_t srcOffset, std::span<uint8_t> dst, size_t dstOffset, size_t count) {
        assert(srcOffset + count <= src.size() && dstOffset + count <= dst.size());
        if (count > CopyThreshold) {
            std::memcpy(&dst[dstOffset], &src[srcOffset], count);
        } else {
            for (size_t index = 0; index < count; ++index) dst[dstOffset + index] = src[srcOffset + index];
        }
    }

    static void Reverse(std::span<uint8_t> bytes) { std::ranges::reverse(bytes); }

    /// Throws `std::out_of_range` if the range is not inside the array.
    static void CheckRange(ByteView bytes, int32_t offset, int32_t length) {
        if (offset < 0 || offset > std::ssize(bytes)) throw std::out_of_range("Offset must be within the buffer");
        if (length < 0 || length > std::ssize(bytes) - offset) {
            throw std::out_of_range("Length must be non-negative and within the buffer");
        }
    }
};

}  // namespace ProtoBuf
