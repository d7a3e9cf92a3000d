#pragma once

#include <deque>
#include <mutex>
#include <unordered_map>

#include "net/transport/HandlerChoice.h"
#include "net/udp/IUDPHandlerServer.h"
#include "net/udp/UDPConnection.h"

namespace Net::Udp::Server {

/// Keeps a connection for each address and port, from its first datagram to its reset or its failure.
/// Only through `std::make_shared`; set it up with `H` before the server starts.
class UDPServerHandler final : public IUDPHandlerServer, public Net::Common::HandlerChoice<UDPServerHandler> {
public:
    /// Of the peers that have not finished the key exchange, the oldest makes room for one more. A sound peer finishes
    /// in the tick after its first datagram, so strangers cannot keep it out.
    static constexpr size_t kMaxStrangers = 256;

    /// Starts the ticks, which go on until `Close`.
    void Initialize(const UDPServer& server) override;

    Common::DatagramContext PopSocketAsyncEventArgs() override;
    void PushSocketAsyncEventArgs(Common::DatagramContext context);
    void OnReceive(Common::DatagramContext context) override;

    void Close() override;
    /// Throws: connections come only with datagrams.
    void Add(const Connection& connection) override;
    void Remove(Net::Common::IConnection& connection) override;
    /// Only chooses the handler: the connection is in the table already, and greets the handler itself.
    std::shared_ptr<Net::Common::IHandlerMessage> HandleAcceptConnected(
        const Net::Common::NewConnFunc& newConnFunc) override;

    /// One tick of every connection. On the socket thread.
    void UpdateAll();
    size_t Count() const;

private:
    using Session = std::shared_ptr<Common::UDPConnection>;

    void Tick();
    void OnReceived(ByteView datagram, const IPEndPoint& sender);
    Session Find(const std::string& key) const;
    Session AdmitStranger(const IPEndPoint& sender);
    std::shared_ptr<Net::Common::IHandlerMessage> HandlerFor(const Session& session);
    void NoteExchange(Common::UDPConnection& session);

    // The server's, as `Initialize` found them.
    SocketPtr socket_;
    std::shared_ptr<Net::Common::IPack> pack_;
    std::string rsaKey_;
    uint8_t cccFlag_ = 0;

    /// The fingerprints of the latest key exchanges. The socket thread's own.
    std::deque<size_t> exchanges_;

    mutable std::mutex mutex_;
    bool closed_ = false;
    std::unordered_map<std::string, Session> sessions_;
    /// The sessions that have no key yet, the oldest first.
    std::deque<Session> strangers_;
};

}  // namespace Net::Udp::Server
