#pragma once

#include <deque>
#include <mutex>
#include <unordered_map>

#include "net/transport/HandlerChoice.h"
#include "net/udp/IUDPHandlerServer.h"
#include "net/udp/UDPConnection.h"

namespace Net::Udp::Server {

/// The registry of a UDP server. Creates a connection at the first datagram from a new address and port, and removes it
/// when it is closed, for example by a reset. Create the registry with `std::make_shared`. Before the server starts,
/// call `H` to choose the class of the handlers.
class UDPServerHandler final : public IUDPHandlerServer, public Net::Common::HandlerChoice<UDPServerHandler> {
public:
    /// The maximum number of connections that have not finished the key exchange. If there are more, the oldest of them
    /// is closed. Normally, only a flood of new addresses reaches this limit.
    static constexpr size_t kMaxUnkeyedSessions = 256;

    /// Starts to call `UpdateAll` every `kTickInterval`, until `Close`.
    void Initialize(const UDPServer& server) override;

    Common::DatagramContext PopSocketAsyncEventArgs() override;
    void PushSocketAsyncEventArgs(Common::DatagramContext context);
    void OnReceive(Common::DatagramContext context) override;

    void Close() override;
    /// Always throws, because the registry creates its connections itself.
    void Add(const Connection& connection) override;
    void Remove(Net::Common::IConnection& connection) override;
    /// Only creates the handler. The connection is already registered and notifies the handler itself.
    std::shared_ptr<Net::Common::IHandlerMessage> HandleAcceptConnected(
        const Net::Common::NewConnFunc& newConnFunc) override;

    /// Updates all connections. Call it on the socket thread.
    void UpdateAll();
    size_t Count() const;

private:
    using Session = std::shared_ptr<Common::UDPConnection>;

    void Tick();
    void OnReceived(ByteView datagram, const IPEndPoint& sender);
    Session Find(const std::string& key) const;
    Session AddSession(const IPEndPoint& sender);
    std::shared_ptr<Net::Common::IHandlerMessage> HandlerFor(const Session& session);
    void RecordExchange(Common::UDPConnection& session);

    // Settings of the server, copied by `Initialize`

    SocketPtr socket_;
    std::shared_ptr<Net::Common::IPack> pack_;
    std::string rsaKey_;
    uint8_t cccFlag_ = 0;

    /// The fingerprints of the latest key exchanges. Used only by the socket thread.
    std::deque<size_t> exchanges_;

    mutable std::mutex mutex_;
    bool closed_ = false;
    std::unordered_map<std::string, Session> sessions_;
    /// The sessions without a key, oldest first.
    std::deque<Session> unkeyedSessions_;
};

}  // namespace Net::Udp::Server
