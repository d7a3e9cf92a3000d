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
/// acknowledges nothing any more; an idle one notices that only through `Probe`. For one thread; destroying it closes.
class UDPClient final : public Net::Common::ClientBase<UDPClient> {
public:
    /// The key waits so long behind the reset, which would end the new connection if it arrived second.
    static constexpr std::chrono::milliseconds kHeadStartOfTheReset{100};

    using ClientBase::ClientBase;
    ~UDPClient() override { Close(); }

    bool Running() const override { return Connected(); }
    IPEndPoint RemoteEndPoint() const override { return remoteEndPoint_; }
    const std::string& RsaPub() const { return rsaPub_; }
    uint8_t CCCFlag() const { return cccFlag_; }
    /// From `Connect` on, before the keys are exchanged.
    bool Connected() const override;

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Throws, and tells the handler nothing, when the name is unknown, `pub` is not a public key or there is no route.
    /// It never waits for the server, so `async` has no effect.
    Semaphore Connect(const std::string& address, int port, const std::string& pub, bool async = false,
                      uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// After a `Connect`: a new connection between the same two ports. What has ended the last one may have been its
    /// own reset, lost or late, so every other attempt goes without one.
    void Reconnect();

    /// For whoever waits for an answer: asks the server whether it still knows us, unless data under way does that.
    void Probe();
    /// Changes whenever something new has arrived, here or at the server.
    uint32_t Progress() const;

    /// A key exchange is given up without a word to the handler.
    void Close() override;

private:
    class SocketArgs;

    Semaphore Begin(int localPort, bool resets);

    std::string rsaPub_;
    uint8_t cccFlag_ = Net::Common::kDefaultCCCFlag;
    IPEndPoint remoteEndPoint_;
    std::shared_ptr<SocketArgs> socketArgs_;
};

}  // namespace Net::Udp::Client
