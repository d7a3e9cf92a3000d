#pragma once

#include "net/socket/AsyncSocket.h"
#include "net/transport/ReceiveContext.h"

namespace Net::Tcp::Common {

using Net::Common::ReceiveContext;

/// What the receive loop `IOCPConn` reads for.
class IIOCP {
public:
    virtual ~IIOCP() = default;

    /// Null once closed.
    virtual SocketPtr Socket() const = 0;

    /// Sets the range of the first receive, if it is not to be the whole buffer.
    virtual void IOCPInitialize(ReceiveContext& context) = 0;

    /// Consumes what has arrived, sets a range that is not empty, and says whether to receive again.
    /// What it throws is logged and ends the loop through `IOCPClose`.
    virtual bool IOCPReceived(ReceiveContext& context) = 0;

    /// Called when the stream has ended or failed.
    virtual void IOCPClose() = 0;
};

}  // namespace Net::Tcp::Common
