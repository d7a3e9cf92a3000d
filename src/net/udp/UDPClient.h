#pragma once

#include <chrono>

#include "net/transport/ClientBase.h"

namespace Net::Udp::Client {

/// The datagram twin of `TCPClient`, with the same handlers, codecs and keys:
///
///     const auto client = UDPClient::Create(handler);
///     client->Connect("127.0.0.1", port, publicKey);  // the handler gets its connection when the keys are exchanged
///
/// The connection ends when the server's port is closed, the server sends an empty datagram, has forgotten us or
/// acknowledges nothing any more; an idle one notices none of that. For one thread; destroying it closes.
class UDPClient final : public Net::Common::ClientBase<UDPClient> {
public:
    /// The key waits so long behind the reset, which would end the new connection if it arrived second.
    static constexpr std::chrono::milliseconds kHeadStartOfTheReset{100};

    using ClientBase::ClientBase;
    ~UDPClient() override { Close(); }

    bool Running() const override { return Connected(); }
    IPEndPoint RemoteEndPoint() const override { return remoteEndPoint_; }
    /// From `Connect` on, before the keys are exchanged.
    bool Connected() const override;

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Throws, and tells the handler nothing, when the name is unknown, `pub` is not a public key or there is no route.
    /// It never waits for the server, so `async` has no effect.
    Semaphore Connect(const std::string& address, int port, const std::string& pub, bool async = false,
                      uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// A key exchange is given up without a word to the handler.
    void Close() override;

private:
    class SocketArgs;

    IPEndPoint remoteEndPoint_;
    std::shared_ptr<SocketArgs> socketArgs_;
};

}  // namespace Net::Udp::Client
