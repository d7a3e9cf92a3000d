#pragma once

#include <span>

#include "base/Bytes.h"

namespace Net::Common {

/// A receive buffer, the range for the next receive, and the number of bytes that the last receive has written.
struct ReceiveContext {
    Bytes buffer;
    size_t offset = 0;
    size_t count = 0;
    size_t bytesTransferred = 0;

    std::span<uint8_t> Range() { return std::span(buffer).subspan(offset, count); }

    void SetRange(size_t newOffset, size_t newCount) {
        offset = newOffset;
        count = newCount;
    }
};

}  // namespace Net::Common
