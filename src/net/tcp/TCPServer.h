#pragma once

#include <chrono>

#include "net/tcp/TCPServerHandler.h"
#include "net/transport/ServerBase.h"

namespace Net::Tcp::Server {

/// Accepts peers and runs the server's half of the key exchange with each. For one thread; destroying it stops it.
class TCPServer final : public Net::Common::ServerBase<TCPServer, Net::Common::IHandlerServer, TCPServerHandler> {
public:
    static constexpr SocketKind kSocketKind = SocketKind::Stream;

    using ServerBase::ServerBase;

    /// How long a peer may take to send its key. Read by `Start`.
    std::chrono::milliseconds keyPatience = std::chrono::seconds(10);

private:
    void Bind(int backlog) override { Socket()->Listen(EndPoint(), backlog); }
    void Serve() override;
};

}  // namespace Net::Tcp::Server
