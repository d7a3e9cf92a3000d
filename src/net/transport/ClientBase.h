#pragma once

#include <memory>
#include <string>

#include "base/Log.h"
#include "net/transport/CPack.h"
#include "net/transport/DefaultKeys.h"
#include "net/transport/IClient.h"

namespace Net::Common {

/// What the clients of both transports share: how they are made, their handler and their codec.
template <class Client>
class ClientBase : public IClient {
public:
    using Semaphore = std::shared_ptr<ConnectSemaphore>;

    /// The public key of a `Connect` that is given none.
    static std::string DefaultRsaPub() { return DefaultPublicKey(); }

    /// The handler usually owns the client, so only a live connection keeps it alive.
    explicit ClientBase(std::weak_ptr<IHandlerMessage> handler) : handler_(std::move(handler)) {}
    static std::unique_ptr<Client> Create(std::weak_ptr<IHandlerMessage> handler) {
        return std::make_unique<Client>(std::move(handler));
    }

    /// A client that owns a new handler.
    template <class T>
    static std::unique_ptr<Client> Create() {
        const auto handler = std::make_shared<T>();
        auto client = Create(handler);
        client->ownedHandler_ = handler;
        return client;
    }

    std::shared_ptr<IHandlerMessage> Handler() const final { return handler_.lock(); }
    std::shared_ptr<IPack> Pack() const final { return pack_; }

    /// Refused with an error line while running.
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
