#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "net/link/SocketError.h"
#include "net/socket/IPAddress.h"
#include "net/transport/IHandlerMessage.h"

namespace Net::Tcp::Client {
class TCPClient;
}

namespace Qelt {

/// The main thread's connection to the game server. Adds received messages to `NetMsgMgr` and calls the registered
/// callbacks on the main thread. The TCP client may call the `Handle…` functions on any thread.
class NetConnector final : public Net::Common::IHandlerMessage, public std::enable_shared_from_this<NetConnector> {
public:
    static std::shared_ptr<NetConnector> Create(std::string name);
    ~NetConnector() override;

    const std::string& Name() const { return name_; }

    /// Calls `callback` with `Success` after the key exchange, or with `NotConnected` if a connect cannot start. If the
    /// connect fails later, does not call `callback`, but `IsConnecting` becomes false. Thread-safe.
    void RegisterConnectResult(Callback<SocketError> callback) { Register(onConnectResult_, std::move(callback)); }

    /// Calls `callback` with `Disconnecting` after either side has closed the connection. Thread-safe.
    void RegisterDisconnected(Callback<SocketError> callback) { Register(onDisconnected_, std::move(callback)); }

    /// Begins to connect, which closes the previous connection. If the connect cannot start, calls the callbacks of
    /// `RegisterConnectResult` and returns false. Blocks while a host name is resolved.
    bool ConnectToServer(const std::string& address, int port);
    /// Like the overload above, but never blocks. Connects to the first address that answers.
    bool ConnectToServer(std::vector<Net::IPAddress> addresses, int port);

    /// Closes the connection. Does not cancel a connect that is still running.
    void DisconnectFromServer();
    /// Closes the connection or cancels the running connect.
    void Close();

    /// Without a connection, drops the data, logs a warning and returns false.
    bool SendToServer(ByteView data);
    bool SendToServerRaw(uint32_t msgNo, ByteView data = {});

    bool IsConnecting() const;
    bool IsConnected() const { return Connection() != nullptr; }

    /// Like `IsConnected`, but also returns false if the server has closed the TCP socket. Blocks for up to a
    /// millisecond.
    bool IsConnectedByTest() const;

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override;
    void HandleConnected(bool connected) override;
    void Handle(Bytes message) override;
    void HandleDisconnected() override;
    void HandleClose() override { ExchangeConnection(nullptr); }

private:
    using ConnectionPtr = std::shared_ptr<Net::Common::IConnection>;
    using Listeners = std::vector<Callback<SocketError>>;

    explicit NetConnector(std::string name);

    bool Start(const std::function<void(const std::string& serverKey)>& connect);
    void Register(Listeners& listeners, Callback<SocketError> callback);
    void Notify(const Listeners& listeners, SocketError result) const;
    ConnectionPtr Connection() const;
    ConnectionPtr ExchangeConnection(ConnectionPtr connection);

    const std::string name_;
    mutable std::mutex listenersLock_;
    Listeners onConnectResult_;
    Listeners onDisconnected_;
    std::unique_ptr<Net::Tcp::Client::TCPClient> client_;
    bool isConnectRequested_ = false;
    mutable std::mutex connectionLock_;
    ConnectionPtr connection_;
};

}  // namespace Qelt
