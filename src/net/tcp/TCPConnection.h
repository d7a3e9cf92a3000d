#pragma once

#include "net/tcp/IIOCP.h"
#include "net/transport/FramedConnection.h"

namespace Net::Tcp::Common {

/// A connection after the key exchange, on the client's or the server's side.
class TCPConnection final : public Net::Common::FramedConnection, public IIOCP {
public:
    /// Create it with `std::make_shared`. `kiv` is the key from the key exchange.
    TCPConnection(SocketPtr socket, std::shared_ptr<Net::Common::IHandlerMessage> handler,
                  std::shared_ptr<Net::Common::IPack> pack, Net::Common::CloseCallback whenClosed, ByteView kiv,
                  uint8_t cccFlag);

    void Initialize() override;
    /// If sending fails, logs an error and closes the connection.
    void Send(ByteView buffer) override;
    bool Running() const override { return IsOpen(); }

    SocketPtr Socket() const override { return IsClosed() ? nullptr : socket_; }
    void IOCPInitialize(ReceiveContext&) override {}
    bool IOCPReceived(ReceiveContext& context) override;
    void IOCPClose() override { Close(); }

private:
    void SendFrame(Bytes frame) override { socket_->Send(std::move(frame)); }
    void CloseLink() override { socket_->Close(); }

    const SocketPtr socket_;
};

}  // namespace Net::Tcp::Common
