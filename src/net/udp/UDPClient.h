#pragma once

#include <chrono>

#include "net/transport/ClientBase.h"

namespace Net::Udp::Client {

/// A client like `TCPClient` over UDP, with the same handlers, codecs and keys:
///
///     const auto client = UDPClient::Create(handler);
///     client->Connect("127.0.0.1", port, publicKey);  // calls the handler after the key exchange
///
/// The client closes the connection if the server
///  - sends an empty datagram,
///  - has closed its port or the connection,
///  - does not acknowledge data.
/// A closed port or connection is detected only when data is sent or `Probe` is called.
///
/// Not thread-safe. The destructor closes the connection.
class UDPClient final : public Net::Common::ClientBase<UDPClient> {
public:
    /// The pause between the reset, which `Connect` sends first, and the key exchange. If the reset arrived after the
    /// client's key, the server would close the new connection.
    static constexpr std::chrono::milliseconds kPauseAfterReset{100};

    using ClientBase::ClientBase;
    ~UDPClient() override { Close(); }

    bool Running() const override { return Connected(); }
    IPEndPoint RemoteEndPoint() const override { return remoteEndPoint_; }
    const std::string& RsaPub() const { return rsaPub_; }
    uint8_t CCCFlag() const { return cccFlag_; }
    /// True from `Connect` until the connection is closed, even before the key exchange.
    bool Connected() const override;

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Blocks while a host name is resolved. Throws if the name is unknown, the port is invalid, `pub` is not a public
    /// key or there is no route. Does not report these errors to the handler. `async` has no effect, because the call
    /// never waits for the server.
    Semaphore Connect(const std::string& address, int port, const std::string& pub, bool async = false,
                      uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// Closes the connection and connects again from the same local port. Throws if `Connect` was never called. Every
    /// second attempt first sends a reset, which makes the server close the old connection. The other attempts send no
    /// reset, because a reset that arrives late closes the new connection.
    void Reconnect();

    /// Checks whether the server still has the connection. Call it repeatedly while waiting for an answer, because the
    /// client closes the connection only after several negative results.
    void Probe();
    /// Increases with each segment that was received or acknowledged in order.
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
