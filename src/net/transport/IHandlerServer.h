#pragma once

#include <functional>
#include <memory>

#include "net/transport/IConnection.h"

namespace Net::Common {

/// Returns the server's connection to a new client. The registry calls this function after the key exchange and passes
/// a new handler.
using NewConnFunc = std::function<std::shared_ptr<IConnection>(std::shared_ptr<IHandlerMessage>, CloseCallback)>;

/// A server's registry of open connections. Thread-safe.
class IHandlerServer {
public:
    virtual ~IHandlerServer() = default;

    /// Closes all connections and refuses new ones.
    virtual void Close() = 0;

    /// Adds the connection, or closes it if the registry is closed. The registry of a UDP server does not support this
    /// function.
    virtual void Add(const std::shared_ptr<IConnection>& connection) = 0;
    virtual void Remove(IConnection& connection) = 0;

    /// Called after the key exchange with a new client. Calls `newConnFunc` with a new handler and returns the handler,
    /// or null if the client is refused.
    virtual std::shared_ptr<IHandlerMessage> HandleAcceptConnected(const NewConnFunc& newConnFunc) = 0;
};

}  // namespace Net::Common
