#pragma once

#include <memory>
#include <mutex>
#include <unordered_map>

#include "net/transport/HandlerChoice.h"
#include "net/transport/IHandlerServer.h"

namespace Net::Tcp::Server {

/// The registry of a server's open connections. Creates a handler for each client. Create the registry with
/// `std::make_shared`. Before the server starts, call `H` to choose the class of the handlers.
class TCPServerHandler final : public Net::Common::IHandlerServer, public Net::Common::HandlerChoice<TCPServerHandler> {
public:
    void Close() override;
    void Add(const Connection& connection) override;
    void Remove(Net::Common::IConnection& connection) override;
    std::shared_ptr<Net::Common::IHandlerMessage> HandleAcceptConnected(
        const Net::Common::NewConnFunc& newConnFunc) override;

private:
    bool IsClosed() const;

    mutable std::mutex mutex_;
    bool closed_ = false;
    std::unordered_map<const Net::Common::IConnection*, Connection> connections_;
};

}  // namespace Net::Tcp::Server
