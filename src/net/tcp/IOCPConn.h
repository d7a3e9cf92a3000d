#pragma once

#include <memory>

#include "net/tcp/IIOCP.h"

namespace Net::Tcp::Common {

/// Receives bytes from TCP sockets, on the socket thread, and passes them to an `IIOCP`, the reader.
class IOCPConn {
public:
    /// Receives until `IOCPReceived` returns false or the stream ends. Keeps the reader alive until then.
    static void Start(std::shared_ptr<IIOCP> reader);

    /// Returns a context with a buffer from the pool. `Push` returns the buffer to the pool.
    static ReceiveContext Pop();
    static void Push(ReceiveContext& context);

    /// Calls `IOCPClose` and logs its exceptions.
    static void Close(IIOCP& reader);

    /// Closes the socket. Accepts null.
    static void Close(const SocketPtr& socket);
};

}  // namespace Net::Tcp::Common
