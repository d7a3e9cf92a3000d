#pragma once

#include <memory>
#include <string>

#include "base/Log.h"
#include "net/transport/CPack.h"
#include "net/transport/DefaultKeys.h"
#include "net/transport/IClient.h"

namespace Net::Common {

/// The base class of the TCP and the UDP client. Stores the handler and the codec.
template <class Client>
class ClientBase : public IClient {
public:
    using Semaphore = std::shared_ptr<ConnectSemaphore>;

    /// The server's public key that `Connect` uses if the caller passes none.
    static std::string DefaultRsaPub() { return DefaultPublicKey(); }

    /// Does not keep the handler alive, because the handler usually owns the client. An open connection keeps its
    /// handler alive.
    explicit ClientBase(std::weak_ptr<IHandlerMessage> handler) : handler_(std::move(handler)) {}
    static std::unique_ptr<Client> Create(std::weak_ptr<IHandlerMessage> handler) {
        return std::make_unique<Client>(std::move(handler));
    }

    /// Creates a client that owns a new handler.
    template <class T>
    static std::unique_ptr<Client> Create() {
        const auto handler = std::make_shared<T>();
        auto client = Create(handler);
        client->ownedHandler_ = handler;
        return client;
    }

    std::shared_ptr<IHandlerMessage> Handler() const final { return handler_.lock(); }
    std::shared_ptr<IPack> Pack() const final { return pack_; }

    /// If the client is running, logs an error and does nothing.
    void SetPack(std::shared_ptr<IPack> pack) {
        if (Running()) return Log::Error("Please set before connect.");
        pack_ = std::move(pack);
    }

private:
    const std::weak_ptr<IHandlerMessage> handler_;
    std::shared_ptr<IHandlerMessage> ownedHandler_;
    std::shared_ptr<IPack> pack_ = std::make_shared<CPack>();
};

}  // namespace Net::Common
