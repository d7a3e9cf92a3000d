#pragma once

#include "net/transport/ServerBase.h"
#include "net/udp/UDPServerHandler.h"

namespace Net::Udp::Server {

/// The datagram twin of `TCPServer`: one socket for all peers, whose datagrams go to the registry.
/// For one thread; destroying it stops it.
class UDPServer final : public Net::Common::ServerBase<UDPServer, IUDPHandlerServer, UDPServerHandler> {
public:
    static constexpr SocketKind kSocketKind = SocketKind::Datagram;

    using ServerBase::ServerBase;

    /// Only closes the socket, for good.
    void Restart();

private:
    /// There is no backlog.
    void Bind(int /*backlog*/) override { Socket()->Bind(EndPoint()); }
    void Serve() override;
};

}  // namespace Net::Udp::Server
