#pragma once

#include "net/transport/IHandlerServer.h"
#include "net/udp/DatagramLoop.h"

namespace Net::Udp::Server {

class UDPServer;

/// The registry of a UDP server. Also passes each datagram to its sender's connection and updates the connections.
class IUDPHandlerServer : public Net::Common::IHandlerServer {
public:
    /// Called when the server starts. Must not store `server`, which may be destroyed before the registry.
    virtual void Initialize(const UDPServer& server) = 0;

    /// Returns a context for the next receive.
    virtual Common::DatagramContext PopSocketAsyncEventArgs() = 0;

    /// Called on the socket thread with each datagram that is not empty.
    virtual void OnReceive(Common::DatagramContext context) = 0;
};

}  // namespace Net::Udp::Server
