#pragma once

#include "net/transport/IHandlerServer.h"
#include "net/udp/DatagramLoop.h"

namespace Net::Udp::Server {

class UDPServer;

/// The registry of a UDP server, which also sorts its datagrams by their sender and drives the connections.
class IUDPHandlerServer : public Net::Common::IHandlerServer {
public:
    /// Called when the server has been bound and its settings are final. It may end before the registry does.
    virtual void Initialize(const UDPServer& server) = 0;

    /// A context for the next receive.
    virtual Common::DatagramContext PopSocketAsyncEventArgs() = 0;

    /// Takes a context with a datagram that is not empty, on the socket thread.
    virtual void OnReceive(Common::DatagramContext context) = 0;
};

}  // namespace Net::Udp::Server
