#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/transport/ClientBase.h"

namespace Net::Tcp::Client {

class SocketArgs;

enum class ConnectMode {
    Async,     ///< Returns at once; a failure reaches the handler.
    Blocking,  ///< Waits until the server is reached and throws when it is not. Keys are still exchanged afterwards.
};

/// Connects, exchanges keys and hands the connection to its handler. For one thread; destroying it closes.
class TCPClient final : public Net::Common::ClientBase<TCPClient> {
public:
    using ClientBase::ClientBase;
    ~TCPClient() override { Close(); }

    bool Running() const override;
    IPEndPoint RemoteEndPoint() const override;
    /// From the end of the key exchange on.
    bool Connected() const override;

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
    std::shared_ptr<SocketArgs> socketArgs_;
};

}  // namespace Net::Tcp::Client
