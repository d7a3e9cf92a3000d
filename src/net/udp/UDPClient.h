#pragma once

#include <chrono>

#include "net/transport/ClientBase.h"

namespace Net::Udp::Client {

/// A client like `TCPClient` over UDP, with the same handlers, codecs and keys:
///
///     const auto client = UDPClient::Create(handler);
///     client->Connect("127.0.0.1", port, publicKey);  // calls the handler after the key exchange
///
/// The connection closes when the server's port is closed, and when the server sends an empty datagram, no longer has
/// the connection or stops acknowledging. An idle connection detects the last two only with `Probe`. Not thread-safe.
/// The destructor closes the connection.
class UDPClient final : public Net::Common::ClientBase<UDPClient> {
public:
    /// The pause between the reset, which `Connect` sends first, and the key exchange. A reset that arrived after the
    /// client's key would close the new connection.
    static constexpr std::chrono::milliseconds kPauseAfterReset{100};

    using ClientBase::ClientBase;
    ~UDPClient() override { Close(); }

    bool Running() const override { return Connected(); }
    IPEndPoint RemoteEndPoint() const override { return remoteEndPoint_; }
    const std::string& RsaPub() const { return rsaPub_; }
    uint8_t CCCFlag() const { return cccFlag_; }
    /// True from `Connect` on, even before the key exchange.
    bool Connected() const override;

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Throws without calling the handler if the name is unknown, `pub` is not a public key or there is no route.
    /// `async` has no effect, because the call never waits for the server.
    Semaphore Connect(const std::string& address, int port, const std::string& pub, bool async = false,
                      uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// Closes the connection and connects again from the same local port. Throws if `Connect` was never called. Only
    /// every second attempt sends a reset first, because a late reset may have closed the previous connection.
    void Reconnect();

    /// Checks whether the server still has the connection. Call it while waiting for an answer.
    void Probe();
    /// Changes when the client has received data, or the server has acknowledged data, in order.
    uint32_t Progress() const;

    /// Closes the connection. Cancels a running key exchange without calling the handler.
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
