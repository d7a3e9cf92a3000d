#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "base/Format.h"
#include "base/Log.h"
#include "net/socket/AsyncSocket.h"
#include "net/transport/CPack.h"
#include "net/transport/DefaultKeys.h"
#include "net/transport/IHandlerServer.h"
#include "net/transport/IServer.h"

namespace Net::Common {

/// The base class of the TCP and the UDP server. `Server` is the derived class and must define `kSocketKind`.
/// `AnyRegistry` is the interface of the registry that creates and stores the connections. `OwnRegistry` is the default
/// implementation, which `Create<T>` uses.
template <class Server, class AnyRegistry, class OwnRegistry>
class ServerBase : public IServer {
public:
    using Registry = std::shared_ptr<AnyRegistry>;

    static constexpr int kDefaultBacklog = 1024;

    /// The private key of a server that is created with an empty `rsaKey`.
    static std::string DefaultRsaKey() { return DefaultPrivateKey(); }

    /// Throws if `rsaKey` is not a private key.
    ServerBase(Registry handler, const IPEndPoint& endPoint, const std::string& rsaKey)
        : handler_(std::move(handler)),
          rsaKey_(CheckedPrivateKey(rsaKey)),
          socket_(AsyncSocket::Open(endPoint.address.family, Server::kSocketKind)),
          endPoint_(endPoint) {}
    ServerBase(Registry handler, const IPAddress& address, int listenPort, const std::string& rsaKey)
        : ServerBase(std::move(handler), IPEndPoint(address, listenPort), rsaKey) {}
    /// The server will listen on all IPv4 addresses of the device.
    ServerBase(Registry handler, int listenPort, const std::string& rsaKey)
        : ServerBase(std::move(handler), IPAddress::Any(), listenPort, rsaKey) {}
    ~ServerBase() override { Stop(); }

    /// Accepts the arguments of any constructor.
    static std::unique_ptr<Server> Create(Registry handler, const auto&... placeAndKey) {
        return std::make_unique<Server>(std::move(handler), placeAndKey...);
    }

    /// Creates a server that creates a `T` as the handler of each client.
    template <class T>
    static std::unique_ptr<Server> Create(const IPAddress& address, int listenPort, const std::string& rsaKey) {
        return Create(std::make_shared<OwnRegistry>()->template H<T>(), address, listenPort, rsaKey);
    }

    template <class T>
    static std::unique_ptr<Server> Create(int listenPort, const std::string& rsaKey) {
        return Create<T>(IPAddress::Any(), listenPort, rsaKey);
    }

    SocketPtr Socket() const final { return socket_; }
    std::shared_ptr<IHandlerServer> Handler() const final { return handler_; }
    bool Running() const final { return running_; }
    IPEndPoint EndPoint() const final { return endPoint_; }
    std::shared_ptr<IPack> Pack() const final { return pack_; }
    const std::string& RsaKey() const { return rsaKey_; }
    uint8_t CCCFlag() const { return cccFlag_; }

    /// If the server is running, logs an error and does nothing.
    void SetPack(std::shared_ptr<IPack> pack) {
        if (running_) return Log::Error("Please set before start.");
        pack_ = std::move(pack);
    }

    void Start() final { Start(kDefaultBacklog); }

    void Start(int backlog, uint8_t cccFlag = kDefaultCCCFlag) {
        if (running_) return;
        Bind(backlog);
        endPoint_ = socket_->LocalEndPoint();
        cccFlag_ = cccFlag;
        running_ = true;
        Serve();
        Log::Info(Format("NetServer Start {0}:{1},backlog:{2}", endPoint_.address, endPoint_.port, backlog));
    }

    void Stop() final {
        if (!running_.exchange(false)) return;
        handler_->Close();
        socket_->Close();
    }

private:
    /// Binds the socket to the port. A TCP server also begins to listen. Throws if that fails.
    virtual void Bind(int backlog) = 0;
    /// Starts to serve clients on the socket thread, until the socket is closed. Callbacks on the socket thread must
    /// not use the server, because the last callback may run after the server's destruction.
    virtual void Serve() = 0;

    const Registry handler_;
    const std::string rsaKey_;
    const SocketPtr socket_;
    IPEndPoint endPoint_;
    std::shared_ptr<IPack> pack_ = std::make_shared<CPack>();
    uint8_t cccFlag_ = kDefaultCCCFlag;
    std::atomic<bool> running_ = false;
};

}  // namespace Net::Common
