#pragma once

#include "base/Bytes.h"

namespace Net::Common {

/// Keeps the buffers of large frames for the next ones. Memory that is freed after a burst goes back to the system, and
/// getting it again costs several times as much as encrypting and sending it. Any thread may use it.
class SpareBuffers {
public:
    /// Smaller buffers are left to the allocator, which is quick with them.
    static constexpr size_t kSmallestKept = 4096;
    static constexpr size_t kMostBytesKept = size_t{16} << 20;

    /// The bytes are those of an earlier frame: the caller overwrites all of them.
    static Bytes Take(size_t size);
    static void GiveBack(Bytes buffer);
};

}  // namespace Net::Common
