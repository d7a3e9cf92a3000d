#pragma once

#include "base/Bytes.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Common {

/// The pool of receive buffers that all connections share. Any thread may use it.
class BufferManager {
public:
    static constexpr size_t kBufferSize = 4096;

    static Bytes Pop();

    /// A buffer of any other size than `kBufferSize` is dropped.
    static void Push(Bytes buffer);

    /// Gives the context a buffer of the pool, the whole of it to be filled.
    static void Alloc(ReceiveContext& context);

    /// Takes the context's buffer back.
    static void Free(ReceiveContext& context);
};

}  // namespace Net::Common
