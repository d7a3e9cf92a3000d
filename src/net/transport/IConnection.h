#pragma once

#include <functional>
#include <memory>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"

namespace Net::Common {

class IHandlerMessage;
class IPack;

/// One live, encrypted link to a peer. Any thread may use it.
class IConnection {
public:
    virtual ~IConnection() = default;

    /// Only the first call has an effect.
    virtual void Close() = 0;

    /// Starts it, which leads to the greeting of its handler. Only the first call has an effect, and none after
    /// `Close`.
    virtual void Initialize() = 0;

    /// Sends the bytes as one frame without waiting for the peer.
    virtual void Send(ByteView buffer) = 0;

    /// Null once closed.
    virtual std::shared_ptr<IHandlerMessage> Handler() const = 0;
    virtual bool Running() const = 0;
    virtual IPEndPoint EndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;
};

/// Tells the owner of a connection, before its handler, that it has closed.
using CloseCallback = std::function<void(IConnection&)>;

}  // namespace Net::Common
