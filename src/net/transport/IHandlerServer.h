#pragma once

#include <functional>
#include <memory>

#include "net/transport/IConnection.h"

namespace Net::Common {

/// Makes the connection of a peer that has exchanged keys, for the handler that the registry chose.
using NewConnFunc = std::function<std::shared_ptr<IConnection>(std::shared_ptr<IHandlerMessage>, CloseCallback)>;

/// A server's registry of live connections. Any thread may use it.
class IHandlerServer {
public:
    virtual ~IHandlerServer() = default;

    /// Closes every connection and admits no more.
    virtual void Close() = 0;

    /// A closed registry closes the connection instead.
    virtual void Add(const std::shared_ptr<IConnection>& connection) = 0;
    virtual void Remove(IConnection& connection) = 0;

    /// Admits a peer and returns its handler, or null when the peer is turned away.
    virtual std::shared_ptr<IHandlerMessage> HandleAcceptConnected(const NewConnFunc& newConnFunc) = 0;
};

}  // namespace Net::Common
