#pragma once

#include <atomic>
#include <chrono>
#include <memory>
#include <string>

#include "net/tcp/TCPServerHandler.h"
#include "net/transport/IPack.h"
#include "net/transport/IServer.h"

namespace Net::Tcp::Server {

/// Accepts peers and runs the server's half of the key exchange with each. For one thread; destroying it stops it.
class TCPServer final : public Net::Common::IServer {
public:
    using Registry = std::shared_ptr<Net::Common::IHandlerServer>;

    static constexpr int kDefaultBacklog = 1024;

    /// The private key of a server that is given none: "default_rsa_key" of the build configuration.
    static std::string DefaultRsaKey();

    /// Throws when the key is not a private one.
    TCPServer(Registry handler, const IPEndPoint& endPoint, const std::string& rsaKey);
    TCPServer(Registry handler, const IPAddress& address, int listenPort, const std::string& rsaKey);
    TCPServer(Registry handler, int listenPort, const std::string& rsaKey);
    ~TCPServer() override { Stop(); }

    /// Without an address the server listens on every IPv4 address of the device.
    static std::unique_ptr<TCPServer> Create(Registry handler, int listenPort, const std::string& rsaKey);
    static std::unique_ptr<TCPServer> Create(Registry handler, const IPAddress& address, int listenPort,
                                             const std::string& rsaKey);

    /// A server that gives each peer a new `T` as its handler.
    template <class T>
    static std::unique_ptr<TCPServer> Create(const IPAddress& address, int listenPort, const std::string& rsaKey) {
        return Create(std::make_shared<TCPServerHandler>()->H<T>(), address, listenPort, rsaKey);
    }

    template <class T>
    static std::unique_ptr<TCPServer> Create(int listenPort, const std::string& rsaKey) {
        return Create<T>(IPAddress::Any(), listenPort, rsaKey);
    }

    std::shared_ptr<AsyncSocket> Socket() const override { return socket_; }
    Registry Handler() const override { return handler_; }
    bool Running() const override { return running_; }
    IPEndPoint EndPoint() const override { return endPoint_; }
    std::shared_ptr<Net::Common::IPack> Pack() const override { return pack_; }

    /// How long a peer may take to send its key. Read by `Start`.
    std::chrono::milliseconds keyPatience = std::chrono::seconds(10);

    /// Refused with an error line while running.
    void SetPack(std::shared_ptr<Net::Common::IPack> pack);

    void Start() override { Start(kDefaultBacklog); }
    void Start(int backlog, uint8_t cccFlag = Net::Common::kDefaultCCCFlag);
    void Stop() override;

private:
    const Registry handler_;
    const std::string rsaKey_;
    const std::shared_ptr<AsyncSocket> socket_;
    IPEndPoint endPoint_;
    std::shared_ptr<Net::Common::IPack> pack_;
    std::atomic<bool> running_ = false;
};

}  // namespace Net::Tcp::Server
