/*
 * Tracks a server's open connections under a mutex, which is released before a connection is
 * closed or initialized. A new connection is registered before it is initialized, so `Close` can
 * already reach it while its handler starts.
 */
#include "net/tcp/TCPServerHandler.h"

#include <utility>

namespace Net::Tcp::Server {

using namespace Net::Common;

void TCPServerHandler::Close() {
    std::unique_lock lock(mutex_);
    closed_ = true;
    const auto connections = std::exchange(connections_, {});
    lock.unlock();
    // Works on the map taken out above, so a `Remove` during the loop can lock the mutex and does
    // not disturb the iteration.
    for (const auto& [key, connection] : connections) connection->Close();
}

void TCPServerHandler::Add(const Connection& connection) {
    std::unique_lock lock(mutex_);
    if (!closed_) {
        connections_.emplace(connection.get(), connection);
        return;
    }
    // Reached if `Close` ran after the `IsClosed` check in `HandleAcceptConnected`.
    lock.unlock();
    connection->Close();
}

void TCPServerHandler::Remove(IConnection& connection) {
    const std::lock_guard lock(mutex_);
    connections_.erase(&connection);
}

std::shared_ptr<IHandlerMessage> TCPServerHandler::HandleAcceptConnected(const NewConnFunc& newConnFunc) {
    if (IsClosed()) return nullptr;
    const Connection connection = Choose([&](auto handler) { return newConnFunc(handler, Remover()); });
    if (!connection) return nullptr;

    Add(connection);
    connection->Initialize();
    return connection->Handler();
}

bool TCPServerHandler::IsClosed() const {
    const std::lock_guard lock(mutex_);
    return closed_;
}

}  // namespace Net::Tcp::Server
