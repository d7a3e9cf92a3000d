#pragma once

#include "base/Bytes.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Common {

/// The pool of receive buffers that all connections share. Thread-safe.
class BufferManager {
public:
    static constexpr size_t kBufferSize = 4096;

    static Bytes Pop();

    /// Returns the buffer to the pool, or frees it if its size is not `kBufferSize`.
    static void Push(Bytes buffer);

    /// Gives the context a buffer from the pool and sets its range to the whole buffer.
    static void Alloc(ReceiveContext& context);

    /// Returns the context's buffer to the pool.
    static void Free(ReceiveContext& context);
};

}  // namespace Net::Common
