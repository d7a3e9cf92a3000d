#include "net/tcp/TCPServer.h"

#include <stdexcept>
#include <utility>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "core/BuildConfig.h"
#include "net/crypto/Rsa.h"
#include "net/tcp/AesKeyIVRsa.h"
#include "net/tcp/IOCPConn.h"
#include "net/transport/CPack.h"

namespace Net::Tcp::Server {

using namespace Net::Common;
using namespace Net::Tcp::Common;

namespace {

const ConfigKey<std::string> kDefaultRsaKey("default_rsa_key");

/// A failing accept, as when descriptors have run out, would fail again at once.
constexpr std::chrono::milliseconds kPauseAfterFailure{1000};

const std::string& CheckedPrivateKey(const std::string& key) {
    if (key.empty() || !Crypto::Rsa::CheckIsKey(key)) throw std::invalid_argument("RasKey error");
    return key;
}

void DropIfSilent(const std::shared_ptr<AesKeyIVRsa>& exchange) {
    if (!exchange || exchange->IsDone()) return;
    Log::Warning("A peer did not send its key in time and is dropped");
    IOCPConn::Close(*exchange);
}

/// Lives on the socket thread until the listening socket closes, and so may outlive its server.
struct AcceptLoop {
    SocketPtr listener;
    std::shared_ptr<IHandlerServer> handler;
    std::shared_ptr<IPack> pack;
    std::string rsaKey;
    uint8_t cccFlag;
    std::chrono::milliseconds keyPatience;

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
        SocketThread::Post([waiting = std::weak_ptr(exchange)] { DropIfSilent(waiting.lock()); }, keyPatience);
    }
};

}  // namespace

TCPServer::TCPServer(Registry handler, const IPEndPoint& endPoint, const std::string& rsaKey)
    : handler_(std::move(handler)),
      rsaKey_(CheckedPrivateKey(rsaKey.empty() ? DefaultRsaKey() : rsaKey)),
      socket_(AsyncSocket::Open(endPoint.address.family)),
      endPoint_(endPoint),
      pack_(std::make_shared<CPack>()) {}

TCPServer::TCPServer(Registry handler, const IPAddress& address, int listenPort, const std::string& rsaKey)
    : TCPServer(std::move(handler), IPEndPoint(address, listenPort), rsaKey) {}

TCPServer::TCPServer(Registry handler, int listenPort, const std::string& rsaKey)
    : TCPServer(std::move(handler), IPAddress::Any(), listenPort, rsaKey) {}

std::unique_ptr<TCPServer> TCPServer::Create(Registry handler, int listenPort, const std::string& rsaKey) {
    return std::make_unique<TCPServer>(std::move(handler), listenPort, rsaKey);
}

std::unique_ptr<TCPServer> TCPServer::Create(Registry handler, const IPAddress& address, int listenPort,
                                             const std::string& rsaKey) {
    return std::make_unique<TCPServer>(std::move(handler), address, listenPort, rsaKey);
}

std::string TCPServer::DefaultRsaKey() { return kDefaultRsaKey.Get(); }

void TCPServer::SetPack(std::shared_ptr<IPack> pack) {
    if (running_) return Log::Error("Please set before start.");
    pack_ = std::move(pack);
}

void TCPServer::Start(int backlog, uint8_t cccFlag) {
    if (running_) return;
    socket_->Listen(endPoint_, backlog);
    endPoint_ = socket_->LocalEndPoint();
    running_ = true;
    AcceptLoop{socket_, handler_, pack_, rsaKey_, cccFlag, keyPatience}.WaitForPeer();
    Log::Info(Format("NetServer Start {0}:{1},backlog:{2}", endPoint_.address, endPoint_.port, backlog));
}

void TCPServer::Stop() {
    if (!running_.exchange(false)) return;
    handler_->Close();
    IOCPConn::Close(socket_);
}

}  // namespace Net::Tcp::Server
