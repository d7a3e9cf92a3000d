#pragma once

#include <memory>

#include "net/socket/IPAddress.h"

namespace Net {
class AsyncSocket;
}

namespace Net::Common {

class IHandlerServer;
class IPack;

/// Listens on one port and passes the peers that have exchanged keys to its registry.
class IServer {
public:
    virtual ~IServer() = default;

    virtual std::shared_ptr<AsyncSocket> Socket() const = 0;
    virtual std::shared_ptr<IHandlerServer> Handler() const = 0;
    virtual bool Running() const = 0;

    /// Once running, the port is the real one, also where 0 was asked for.
    virtual IPEndPoint EndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;

    /// Throws when it cannot listen, and may then be tried again. Does nothing while running.
    virtual void Start() = 0;

    /// Closes every connection and the port, for good.
    virtual void Stop() = 0;
};

}  // namespace Net::Common
