#pragma once

#include <memory>

#include "net/socket/IPAddress.h"

namespace Net {
class AsyncSocket;
}

namespace Net::Common {

class IHandlerServer;
class IPack;

/// A server that listens on a port. `Handler` is the registry of its connections.
class IServer {
public:
    virtual ~IServer() = default;

    virtual std::shared_ptr<AsyncSocket> Socket() const = 0;
    virtual std::shared_ptr<IHandlerServer> Handler() const = 0;
    virtual bool Running() const = 0;

    /// The address and port to listen on. `Start` replaces port 0 by the port that the system has chosen.
    virtual IPEndPoint EndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;

    /// Throws if the server cannot listen on the port. The caller may then try again. Does nothing while the server is
    /// running.
    virtual void Start() = 0;

    /// Closes all connections and the port. After that, the server cannot be started again. Does nothing if the server
    /// is not running.
    virtual void Stop() = 0;
};

}  // namespace Net::Common
