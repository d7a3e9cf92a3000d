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

    /// Stores a buffer from the pool in the context and sets the range to the whole buffer.
    static void Alloc(ReceiveContext& context);

    /// Passes the context's buffer to `Push`.
    static void Free(ReceiveContext& context);
};

}  // namespace Net::Common
