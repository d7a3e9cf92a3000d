#pragma once

#include "net/transport/ServerBase.h"
#include "net/udp/UDPServerHandler.h"

namespace Net::Udp::Server {

/// A server like `TCPServer` over UDP. One socket serves all clients. Not thread-safe. The destructor stops the server.
class UDPServer final : public Net::Common::ServerBase<UDPServer, IUDPHandlerServer, UDPServerHandler> {
public:
    static constexpr SocketKind kSocketKind = SocketKind::Datagram;

    using ServerBase::ServerBase;

    /// Closes the socket. Despite the function's name, does not open a new socket.
    void Restart();

private:
    /// Ignores the backlog, which UDP does not have.
    void Bind(int /*backlog*/) override { Socket()->Bind(EndPoint()); }
    void Serve() override;
};

}  // namespace Net::Udp::Server
