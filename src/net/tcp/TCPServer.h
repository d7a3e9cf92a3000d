#pragma once

#include <chrono>

#include "net/tcp/TCPServerHandler.h"
#include "net/transport/ServerBase.h"

namespace Net::Tcp::Server {

/// Accepts clients and exchanges keys with them. Not thread-safe. The destructor stops the server.
class TCPServer final : public Net::Common::ServerBase<TCPServer, Net::Common::IHandlerServer, TCPServerHandler> {
public:
    static constexpr SocketKind kSocketKind = SocketKind::Stream;

    using ServerBase::ServerBase;

    /// The time-out for the key exchange with a client. Set it before `Start`.
    std::chrono::milliseconds keyTimeOut = std::chrono::seconds(10);

private:
    void Bind(int backlog) override { Socket()->Listen(EndPoint(), backlog); }
    void Serve() override;
};

}  // namespace Net::Tcp::Server
