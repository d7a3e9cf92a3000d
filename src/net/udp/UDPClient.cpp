#include "net/udp/UDPClient.h"

#include <atomic>
#include <stdexcept>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "net/transport/BufferManager.h"
#include "net/transport/IHandlerMessage.h"
#include "net/transport/NetHelper.h"
#include "net/udp/DatagramLoop.h"
#include "net/udp/UDPConnection.h"

namespace Net::Udp::Client {

using Common::DatagramContext;
using Common::UDPConnection;

/// One connect attempt with its socket and connection. May outlive the client.
class UDPClient::SocketArgs : public std::enable_shared_from_this<SocketArgs> {
public:
    SocketArgs(const IPEndPoint& server, int localPort, bool resets,
               std::weak_ptr<Net::Common::IHandlerMessage> handler)
        : server_(server), resets_(resets), handler_(std::move(handler)), socket_(OpenSocket(server, localPort)) {}

    void OnConnected(std::shared_ptr<Net::Common::IPack> pack, std::string rsaPub, uint8_t cccFlag) {
        const auto self = shared_from_this();
        semaphore->release();
        if (resets_) socket_->SendDatagram(Common::kResetDatagram, server_);
        // Capturing `this` is safe, because the callback runs only inside `Tick`, which keeps this object alive.
        connection_ = std::make_shared<UDPConnection>(
            socket_, server_, std::move(pack), [self](const auto&) { self->ConnectionClose(); }, std::move(rsaPub),
            [this](const auto&) { return TakeHandler(); }, UDPConnection::Side::Client, cccFlag);

        DatagramContext context;
        Net::Common::BufferManager::Alloc(context);
        Common::DatagramLoop::Start({.socket = socket_,
                                     .context = std::move(context),
                                     .processReceive = [self](auto& filled) { self->OnDatagram(filled.Datagram()); },
                                     .whenFailed = [self] { self->connection_->Close(); }});
        SocketThread::Post([self] { self->BeginExchange(); }, kPauseAfterReset);
    }

    void Close() {
        IsConnected = false;
        connection_->Close();
        // If the socket thread is already closing the connection, the call above returns early. Close the socket here
        // too, because `Reconnect` needs the free port.
        socket_->Close();
    }

    UDPConnection& Connection() const { return *connection_; }
    int LocalPort() const { return localPort_; }
    bool Resets() const { return resets_; }

    std::atomic<bool> IsConnected = true;
    const Semaphore semaphore = std::make_shared<Net::Common::ConnectSemaphore>(0);

private:
    static SocketPtr OpenSocket(const IPEndPoint& server, int localPort) {
        SocketHandle handle(server.address.family, SocketKind::Datagram);
        handle.Bind({IPAddress{.family = server.address.family}, localPort});
        handle.BeginConnect(server);
        return std::make_shared<AsyncSocket>(std::move(handle));
    }

    void BeginExchange() {
        if (Guard([this] { connection_->Initialize(); }))
            Tick();
        else
            connection_->Close();
    }

    void Tick() {
        if (!IsConnected) return;
        connection_->Update();
        SocketThread::Post([self = shared_from_this()] { self->Tick(); }, Common::kTickInterval);
    }

    void OnDatagram(ByteView datagram) {
        if (datagram.empty())
            connection_->Close();
        else
            connection_->Receive(datagram);
    }

    std::shared_ptr<Net::Common::IHandlerMessage> TakeHandler() {
        handlerWasTaken_ = true;
        return handler_.lock();
    }

    /// Called when the connection is closed. Notifies the handler if the key exchange has failed. After a successful
    /// key exchange, the connection itself notifies the handler.
    void ConnectionClose() {
        const bool wasCancelled = !IsConnected.exchange(false);
        socket_->Close();
        semaphore->release();
        if (!wasCancelled && !handlerWasTaken_) Net::Common::ReportFailedConnect(handler_.lock());
    }

    const IPEndPoint server_;
    const bool resets_;
    const std::weak_ptr<Net::Common::IHandlerMessage> handler_;
    const SocketPtr socket_;
    const int localPort_ = socket_->LocalEndPoint().port;
    std::shared_ptr<UDPConnection> connection_;
    std::atomic<bool> handlerWasTaken_ = false;
};

bool UDPClient::Connected() const { return socketArgs_ && socketArgs_->IsConnected; }

UDPClient::Semaphore UDPClient::Connect(const std::string& address, int port, const std::string& pub, bool /*async*/,
                                        uint8_t cccFlag) {
    const std::optional<IPAddress> resolved = Helper::NetHelper::ParseIpAddressV6(address);
    if (!resolved) throw std::invalid_argument("Unknown addr = " + address);
    Close();
    rsaPub_ = Net::Common::CheckedPublicKey(pub);
    cccFlag_ = cccFlag;
    remoteEndPoint_ = IPEndPoint(*resolved, port);
    return Begin(/*localPort=*/0, /*resets=*/true);
}

void UDPClient::Reconnect() {
    if (!socketArgs_) throw std::logic_error("Reconnect needs an earlier Connect");
    Close();
    Begin(socketArgs_->LocalPort(), !socketArgs_->Resets());
}

UDPClient::Semaphore UDPClient::Begin(int localPort, bool resets) {
    Log::Info(Format("NetClient Connect {0}:{1}", remoteEndPoint_.address, remoteEndPoint_.port));
    const auto attempt = std::make_shared<SocketArgs>(remoteEndPoint_, localPort, resets, Handler());
    socketArgs_ = attempt;
    attempt->OnConnected(Pack(), rsaPub_, cccFlag_);
    return attempt->semaphore;
}

void UDPClient::Probe() {
    if (socketArgs_) socketArgs_->Connection().Probe();
}

uint32_t UDPClient::Progress() const { return socketArgs_ ? socketArgs_->Connection().Progress() : 0; }

void UDPClient::Close() {
    // Keep a copy, because the handler may connect again during the call.
    if (const auto attempt = socketArgs_) attempt->Close();
}

}  // namespace Net::Udp::Client
