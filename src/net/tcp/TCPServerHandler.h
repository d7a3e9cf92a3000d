#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <unordered_map>

#include "net/transport/IHandlerServer.h"

namespace Net::Tcp::Server {

/// The registry that gives each peer a handler of its own and keeps the live connections.
/// Only through `std::make_shared`; set it up with `H` before the server starts.
class TCPServerHandler final : public Net::Common::IHandlerServer,
                               public std::enable_shared_from_this<TCPServerHandler> {
public:
    using Connection = std::shared_ptr<Net::Common::IConnection>;
    using ConnectionFactory = std::function<Connection(std::shared_ptr<Net::Common::IHandlerMessage>)>;

    /// Chooses the handler of a new peer and returns the connection that it made for it with the factory.
    using HandleConnFunc = std::function<Connection(const ConnectionFactory&)>;

    template <class T>
    static Connection HandleConnFunction(const ConnectionFactory& factory) {
        return factory(std::make_shared<T>());
    }

    std::shared_ptr<TCPServerHandler> H(HandleConnFunc handleFunc);

    template <class T>
    std::shared_ptr<TCPServerHandler> H() {
        return H(HandleConnFunction<T>);
    }

    void Close() override;
    void Add(const Connection& connection) override;
    void Remove(Net::Common::IConnection& connection) override;
    std::shared_ptr<Net::Common::IHandlerMessage> HandleAcceptConnected(
        const Net::Common::NewConnFunc& newConnFunc) override;

private:
    bool IsClosed() const;

    HandleConnFunc handleConnFunc_;
    mutable std::mutex mutex_;
    bool closed_ = false;
    std::unordered_map<const Net::Common::IConnection*, Connection> connections_;
};

}  // namespace Net::Tcp::Server
