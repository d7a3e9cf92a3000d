#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/transport/IClient.h"
#include "net/transport/IPack.h"

namespace Net::Tcp::Client {

class SocketArgs;

enum class ConnectMode {
    Async,     ///< Returns at once; a failure reaches the handler.
    Blocking,  ///< Waits until the server is reached and throws when it is not. Keys are still exchanged afterwards.
};

/// Connects, exchanges keys and hands the connection to its handler. For one thread; destroying it closes.
class TCPClient final : public Net::Common::IClient {
public:
    using Semaphore = std::shared_ptr<Net::Common::ConnectSemaphore>;

    /// The public key of a `Connect` that is given none: "default_rsa_pub" of the build configuration.
    static std::string DefaultRsaPub();

    /// The handler usually owns the client, so only a live connection keeps it alive.
    static std::unique_ptr<TCPClient> Create(std::weak_ptr<Net::Common::IHandlerMessage> handler);

    /// A client that owns a new handler.
    template <class T>
    static std::unique_ptr<TCPClient> Create() {
        const auto handler = std::make_shared<T>();
        auto client = Create(handler);
        client->ownedHandler_ = handler;
        return client;
    }

    ~TCPClient() override { Close(); }

    std::shared_ptr<Net::Common::IHandlerMessage> Handler() const override { return handler_.lock(); }
    bool Running() const override;
    IPEndPoint RemoteEndPoint() const override;
    std::shared_ptr<Net::Common::IPack> Pack() const override { return pack_; }
    bool Connected() const override;

    /// Refused with an error line while running.
    void SetPack(std::shared_ptr<Net::Common::IPack> pack);

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Throws, and tells the handler nothing, when the name is unknown or `pub` is not a public key.
    Semaphore Connect(const std::string& address, int port, const std::string& pub,
                      ConnectMode mode = ConnectMode::Async, uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// `Connect` once the name is resolved: of several addresses the first that answers is taken.
    Semaphore ConnectToAny(std::vector<IPAddress> addresses, int port, const std::string& pub,
                           ConnectMode mode = ConnectMode::Async, uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// An attempt that has no connection yet is given up without a word to the handler.
    void Close() override;

private:
    explicit TCPClient(std::weak_ptr<Net::Common::IHandlerMessage> handler);

    const std::weak_ptr<Net::Common::IHandlerMessage> handler_;
    std::shared_ptr<Net::Common::IHandlerMessage> ownedHandler_;
    std::shared_ptr<Net::Common::IPack> pack_;
    std::shared_ptr<SocketArgs> socketArgs_;
};

}  // namespace Net::Tcp::Client
