#pragma once

#include <functional>
#include <memory>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Net::Common {

class IHandlerMessage;
class IPack;

/// A connection to a peer. The codec decides which frames are encrypted. Thread-safe.
class IConnection {
public:
    virtual ~IConnection() = default;

    /// Only the first call has an effect.
    virtual void Close() = 0;

    /// Starts the connection, which then calls the handler's `HandleInitialize` and `HandleConnected`. Later calls, and
    /// calls after `Close`, do nothing.
    virtual void Initialize() = 0;

    /// Sends the bytes as one frame. Does not block.
    virtual void Send(ByteView buffer) = 0;

    /// Returns null before the key exchange and after the connection was closed.
    virtual std::shared_ptr<IHandlerMessage> Handler() const = 0;
    virtual bool Running() const = 0;
    virtual IPEndPoint EndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;
};

/// Called when a connection is closed, before its handler is notified.
using CloseCallback = std::function<void(IConnection&)>;

}  // namespace Net::Common
