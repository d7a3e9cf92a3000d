#pragma once

#include <memory>

#include "net/tcp/IIOCP.h"

namespace Net::Tcp::Common {

/// The receive loop under connections and key readers: one receive at a time for each socket, on the socket thread.
class IOCPConn {
public:
    /// Receives for the reader, and keeps it alive, until it has had enough or its stream ends.
    static void Start(std::shared_ptr<IIOCP> reader);

    /// A context with a buffer of the pool; `Push` gives the buffer back.
    static ReceiveContext Pop();
    static void Push(ReceiveContext& context);

    /// Tells the reader that its stream has ended. Never throws.
    static void Close(IIOCP& reader);

    /// Shuts the socket down and closes it, if there is one.
    static void Close(const SocketPtr& socket);
};

}  // namespace Net::Tcp::Common
