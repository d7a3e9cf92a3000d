#pragma once

#include "net/socket/AsyncSocket.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Tcp::Common {

using Net::Common::ReceiveContext;

/// Processes the bytes that `IOCPConn` receives from a TCP socket.
class IIOCP {
public:
    virtual ~IIOCP() = default;

    /// Returns null after the reader was closed.
    virtual SocketPtr Socket() const = 0;

    /// May limit the range of the first receive, which is the whole buffer by default.
    virtual void IOCPInitialize(ReceiveContext& context) = 0;

    /// Consumes the received bytes and sets a range for the next receive, which must not be empty. Returns false to
    /// stop receiving. An exception is logged and ends the loop with `IOCPClose`.
    virtual bool IOCPReceived(ReceiveContext& context) = 0;

    /// Called when the stream has ended or failed.
    virtual void IOCPClose() = 0;
};

}  // namespace Net::Tcp::Common
