#pragma once

#include <functional>
#include <memory>

#include "net/transport/IConnection.h"

namespace Net::Common {

/// Returns the server's side of the connection to a new client. The registry calls this after the key exchange and
/// passes a new handler.
using NewConnFunc = std::function<std::shared_ptr<IConnection>(std::shared_ptr<IHandlerMessage>, CloseCallback)>;

/// A server's registry of open connections. Thread-safe.
class IHandlerServer {
public:
    virtual ~IHandlerServer() = default;

    /// Closes all connections and refuses new ones.
    virtual void Close() = 0;

    /// Adds the connection, or closes it if the registry is closed.
    virtual void Add(const std::shared_ptr<IConnection>& connection) = 0;
    virtual void Remove(IConnection& connection) = 0;

    /// Creates the connection to a new client and returns its handler, or null if the client is refused.
    virtual std::shared_ptr<IHandlerMessage> HandleAcceptConnected(const NewConnFunc& newConnFunc) = 0;
};

}  // namespace Net::Common
