#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/object/CallbackList.h"
#include "net/link/SocketError.h"
#include "net/socket/IPAddress.h"
#include "net/transport/IHandlerMessage.h"

namespace Net::Tcp::Client {
class TCPClient;
}

namespace Qelt {

/// The connection to the game server as the main thread sees it. Received messages go into `NetMsgMgr`; outcomes come
/// back through `ThreadMgr`. Only the transport calls it from other threads.
class NetConnector final : public Net::Common::IHandlerMessage, public std::enable_shared_from_this<NetConnector> {
public:
    static std::shared_ptr<NetConnector> Create(std::string name);
    ~NetConnector() override;

    const std::string& Name() const { return name_; }

    /// `Success` once the keys are exchanged, `NotConnected` for a connect that cannot start. One that fails later
    /// reports nothing: whoever needs an outcome keeps a time-out.
    void RegisterConnectResult(Callback<SocketError> callback) { onConnectResult_.Add(std::move(callback)); }

    /// `Disconnecting`, whichever side closed the connection.
    void RegisterDisconnected(Callback<SocketError> callback) { onDisconnected_.Add(std::move(callback)); }

    /// Closes an earlier connection and returns at once. False, after the connect result, when it cannot start. A name
    /// is resolved first, which may take long.
    bool ConnectToServer(const std::string& address, int port);
    /// `ConnectToServer` with the addresses of a name that is resolved already.
    bool ConnectToServer(std::vector<Net::IPAddress> addresses, int port);

    /// An attempt that has no connection yet goes on.
    void DisconnectFromServer();
    /// Closes the connection, or gives up an attempt that has none yet.
    void Close();

    /// False, with a warning, while there is no connection: nothing is kept for later.
    bool SendToServer(ByteView data);
    bool SendToServerRaw(uint32_t msgNo, ByteView data = {});

    bool IsConnecting() const;
    bool IsConnected() const { return Connection() != nullptr; }

    /// Also asks the socket whether the peer has closed, which takes up to a millisecond.
    bool IsConnectedByTest() const;

    void HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) override;
    void HandleConnected(bool connected) override;
    void Handle(Bytes message) override;
    void HandleDisconnected() override;
    void HandleClose() override { ExchangeConnection(nullptr); }

private:
    using ConnectionPtr = std::shared_ptr<Net::Common::IConnection>;

    explicit NetConnector(std::string name);

    bool Start(const std::function<void(const std::string& serverKey)>& connect);
    ConnectionPtr Connection() const;
    ConnectionPtr ExchangeConnection(ConnectionPtr connection);

    const std::string name_;
    CallbackList<SocketError> onConnectResult_;
    CallbackList<SocketError> onDisconnected_;
    std::unique_ptr<Net::Tcp::Client::TCPClient> client_;
    bool wantsConnection_ = false;
    mutable std::mutex connectionLock_;
    ConnectionPtr connection_;
};

}  // namespace Qelt
