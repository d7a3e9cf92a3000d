#pragma once

#include <atomic>
#include <memory>
#include <mutex>

#include "net/tcp/IIOCP.h"
#include "net/transport/IConnection.h"
#include "net/transport/IPack.h"

namespace Net::Tcp::Common {

/// One peer after the key exchange, on the client's or the server's side. No lock is held while the handler runs.
class TCPConnection final : public Net::Common::IConnection,
                            public IIOCP,
                            public std::enable_shared_from_this<TCPConnection> {
public:
    /// Only through `std::make_shared`. `kiv` is key and first counter of both directions: peers rely on that.
    TCPConnection(SocketPtr socket, std::shared_ptr<Net::Common::IHandlerMessage> handler,
                  std::shared_ptr<Net::Common::IPack> pack, Net::Common::CloseCallback whenClosed, ByteView kiv,
                  uint8_t cccFlag);

    /// The owner and the handler are told on the closing thread; during `Initialize`, once the greeting is over.
    void Close() override;
    void Initialize() override;
    void Send(ByteView buffer) override;
    std::shared_ptr<Net::Common::IHandlerMessage> Handler() const override;
    bool Running() const override;
    IPEndPoint EndPoint() const override { return endPoint_; }
    std::shared_ptr<Net::Common::IPack> Pack() const override { return pack_; }

    SocketPtr Socket() const override;
    void IOCPInitialize(ReceiveContext&) override {}
    bool IOCPReceived(ReceiveContext& context) override;
    void IOCPClose() override { Close(); }

private:
    enum class Phase { Created, Greeting, Receiving, Closed };

    bool Advance(Phase from, Phase to) { return phase_.compare_exchange_strong(from, to); }
    void PushPack(ByteView body, Net::Common::IHandlerMessage& handler);
    std::shared_ptr<Net::Common::IHandlerMessage> LeaveOwner();
    void ReportClosed();

    const SocketPtr socket_;
    const IPEndPoint endPoint_;
    const std::shared_ptr<Net::Common::IPack> pack_;
    const uint8_t cccFlag_;
    std::atomic<Phase> phase_ = Phase::Created;
    Net::Common::CloseCallback whenClosed_;

    mutable std::mutex handlerLock_;
    std::shared_ptr<Net::Common::IHandlerMessage> handler_;

    std::mutex sendLock_;
    Crypto::AesEncryptor encryptor_;
    int sendIndex_ = 0;

    Crypto::AesDecryptor decryptor_;
    int receiveIndex_ = 0;
};

}  // namespace Net::Tcp::Common
