#pragma once

#include <memory>
#include <semaphore>
#include <string>

#include "net/socket/IPAddress.h"

namespace Net::Common {

class IHandlerMessage;
class IPack;

/// Lets the caller of `Connect` wait. Released when the TCP connection is established or the UDP socket is open, which
/// is before the key exchange. Released a second time when the client's `IConnection` is closed.
using ConnectSemaphore = std::counting_semaphore<1024>;

/// A client with at most one connection to a server.
class IClient {
public:
    virtual ~IClient() = default;

    virtual std::shared_ptr<IHandlerMessage> Handler() const = 0;

    /// True while connecting or connected.
    virtual bool Running() const = 0;
    virtual IPEndPoint RemoteEndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;
    virtual bool Connected() const = 0;

    /// Closes the previous connection and begins to connect. Throws if `address` or `port` is invalid. The result of
    /// the connect is reported to the handler.
    virtual std::shared_ptr<ConnectSemaphore> Connect(const std::string& address, int port) = 0;
    virtual void Close() = 0;
};

}  // namespace Net::Common
