#pragma once

#include "net/socket/AsyncSocket.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Tcp::Common {

using Net::Common::ReceiveContext;

/// Processes the bytes that `IOCPConn` receives from a TCP socket.
class IIOCP {
public:
    virtual ~IIOCP() = default;

    /// May return null after the connection was closed.
    virtual SocketPtr Socket() const = 0;

    /// Called before the first receive. By default, the first receive can fill the whole buffer. Call
    /// `context.SetRange` to receive fewer bytes.
    virtual void IOCPInitialize(ReceiveContext& context) = 0;

    /// Processes the received bytes and sets the buffer's range for the next receive. The range must not be empty.
    /// Returns false to stop receiving. If the function throws, the exception is logged and `IOCPClose` is called.
    virtual bool IOCPReceived(ReceiveContext& context) = 0;

    /// Called when the stream has ended or failed.
    virtual void IOCPClose() = 0;
};

}  // namespace Net::Tcp::Common
