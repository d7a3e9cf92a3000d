#include "net/tcp/TCPServer.h"

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "net/tcp/AesKeyIVRsa.h"
#include "net/tcp/IOCPConn.h"

namespace Net::Tcp::Server {

using namespace Net::Common;
using namespace Net::Tcp::Common;

namespace {

/// The pause after a failed accept. Prevents a busy loop while the process has no free file descriptor.
constexpr std::chrono::milliseconds kPauseAfterFailure{1000};

void DropIfSilent(const std::shared_ptr<AesKeyIVRsa>& exchange) {
    if (!exchange || exchange->IsDone()) return;
    Log::Warning("Closing a connection: the client did not send its key in time");
    IOCPConn::Close(*exchange);
}

/// Accepts clients on the socket thread until the listening socket is closed. May outlive the server.
struct AcceptLoop {
    SocketPtr listener;
    std::shared_ptr<IHandlerServer> handler;
    std::shared_ptr<IPack> pack;
    std::string rsaKey;
    uint8_t cccFlag;
    std::chrono::milliseconds keyTimeOut;

    void WaitForPeer() const {
        if (listener->IsOpen()) listener->WhenReadable([*this] { AcceptPeer(); });
    }

    void AcceptPeer() const {
        SocketPtr peer;
        if (!Guard([&] { peer = listener->Accept(); })) {
            return SocketThread::Post([*this] { WaitForPeer(); }, kPauseAfterFailure);
        }
        if (peer) Guard([&] { ProcessAccept(peer); });
        WaitForPeer();
    }

    void ProcessAccept(const SocketPtr& peer) const {
        const IPEndPoint remote = peer->RemoteEndPoint();
        Log::Info(Format("NetServer ProcessAccept {0}:{1}", remote.address, remote.port));
        const auto exchange = std::make_shared<AesKeyIVRsa>(peer, handler, pack, rsaKey, cccFlag);
        IOCPConn::Start(exchange);
        SocketThread::Post([waiting = std::weak_ptr(exchange)] { DropIfSilent(waiting.lock()); }, keyTimeOut);
    }
};

}  // namespace

void TCPServer::Serve() { AcceptLoop{Socket(), Handler(), Pack(), RsaKey(), CCCFlag(), keyTimeOut}.WaitForPeer(); }

}  // namespace Net::Tcp::Server
