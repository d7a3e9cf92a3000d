#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/transport/ClientBase.h"

namespace Net::Tcp::Client {

class SocketArgs;

enum class ConnectMode {
    Async,     ///< Does not wait for the server. A failure is reported to the handler.
    Blocking,  ///< Waits for the TCP connection, but not for the key exchange. Throws if the connect fails.
};

/// Connects to a server, exchanges keys and passes the connection to the handler. Not thread-safe. The destructor
/// closes the connection.
class TCPClient final : public Net::Common::ClientBase<TCPClient> {
public:
    using ClientBase::ClientBase;
    ~TCPClient() override { Close(); }

    bool Running() const override;
    IPEndPoint RemoteEndPoint() const override;
    /// True from the end of the key exchange until the connection is closed.
    bool Connected() const override;

    Semaphore Connect(const std::string& address, int port) override { return Connect(address, port, {}); }

    /// Blocks while a host name is resolved. Throws if the name is unknown, the port is invalid or `pub` is not a
    /// public key. Does not report these errors to the handler.
    Semaphore Connect(const std::string& address, int port, const std::string& pub,
                      ConnectMode mode = ConnectMode::Async, uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// Like `Connect`, but accepts several addresses of the server and uses the first that answers.
    Semaphore ConnectToAny(std::vector<IPAddress> addresses, int port, const std::string& pub,
                           ConnectMode mode = ConnectMode::Async, uint8_t cccFlag = Net::Common::kDefaultCCCFlag);

    /// Closes the connection. Cancels a running connect without calling the handler.
    void Close() override;

private:
    std::shared_ptr<SocketArgs> socketArgs_;
};

}  // namespace Net::Tcp::Client
