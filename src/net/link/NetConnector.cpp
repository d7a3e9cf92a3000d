/*
 * Connects the TCP client, which reports through the `Handle` methods, to listeners on the main
 * thread. `HandleInitialize` stores the connection, then `HandleConnected` and
 * `HandleDisconnected` queue their notifications for the main thread, while `Handle` passes
 * received messages to `NetMsgMgr`. The current connection and the listener lists are shared
 * between threads, each under its own lock. No lock is held while a connection is used or a
 * listener is called.
 */
#include "net/link/NetConnector.h"

#include <utility>

#include "base/Guard.h"
#include "core/BuildConfig.h"
#include "core/log/D.h"
#include "core/tasks/ThreadMgr.h"
#include "net/link/NetMsgMgr.h"
#include "net/link/QeltPack.h"
#include "net/tcp/TCPClient.h"
#include "net/tcp/TCPConnection.h"
#include "net/utilities/NetUtils.h"

namespace Qelt {

NetConnector::NetConnector(std::string name) : name_(std::move(name)) {}

NetConnector::~NetConnector() = default;

std::shared_ptr<NetConnector> NetConnector::Create(std::string name) {
    // The client is created in a second step, because it needs a shared pointer to the connector,
    // which does not exist yet inside the constructor.
    const std::shared_ptr<NetConnector> connector(new NetConnector(std::move(name)));
    connector->client_ = Net::Tcp::Client::TCPClient::Create(connector);
    connector->client_->SetPack(std::make_shared<QeltPack>());
    return connector;
}

bool NetConnector::ConnectToServer(const std::string& address, int port) {
    return Start([&](const std::string& serverKey) { client_->Connect(address, port, serverKey); });
}

bool NetConnector::ConnectToServer(std::vector<Net::IPAddress> addresses, int port) {
    // Moving the addresses out is possible because `Start` calls the function only once.
    return Start([&](const std::string& serverKey) { client_->ConnectToAny(std::move(addresses), port, serverKey); });
}

// Reports an exception from `connect` to the listeners before it returns false, so the caller's
// callback has already run by then. Reading the key is inside the `try` as well and fails in the
// same way.
bool NetConnector::Start(const std::function<void(const std::string& serverKey)>& connect) {
    try {
        connect(ConfigKeys::kServerPublicKey.Get());
    } catch (const std::exception& refusal) {
        Notify(onConnectResult_, SocketError::NotConnected);
        D::Warning("发起服务器连接失败, Exception: {0}", refusal.what());
        return false;
    }
    isConnectRequested_ = true;
    return true;
}

void NetConnector::DisconnectFromServer() {
    isConnectRequested_ = false;
    // Takes the connection out first and closes it without the lock, so that a
    // `HandleDisconnected` during `Close` could take the lock itself.
    if (const ConnectionPtr connection = ExchangeConnection(nullptr)) connection->Close();
}

void NetConnector::Close() {
    isConnectRequested_ = false;
    // Reaches the client even if there is no current connection, unlike `DisconnectFromServer`.
    client_->Close();
}

bool NetConnector::SendToServer(ByteView data) {
    // The local copy keeps the connection alive during `Send`, even if another thread clears
    // `connection_` meanwhile.
    const ConnectionPtr connection = Connection();
    if (!connection) {
        D::Warning("Socket.Send 失败，没有连接服务器.");
        return false;
    }
    connection->Send(data);
    return true;
}

bool NetConnector::SendToServerRaw(uint32_t msgNo, ByteView data) {
    if (IsConnected()) return SendToServer(NetMsgData::MakeByte(msgNo, data));
    D::Warning("Socket.Send 失败，没有连接服务器. msgNo = {0}", msgNo);
    return false;
}

// If a connect fails, `isConnectRequested_` stays true, but `client_->Running()` becomes false.
bool NetConnector::IsConnecting() const { return isConnectRequested_ && !IsConnected() && client_->Running(); }

bool NetConnector::IsConnectedByTest() const {
    const ConnectionPtr connection = Connection();
    const auto* tcp = dynamic_cast<const Net::Tcp::Common::TCPConnection*>(connection.get());
    // Only a TCP connection has a socket to test. Another kind counts as connected as long as it
    // exists.
    if (!tcp) return connection != nullptr;
    const Net::SocketPtr socket = tcp->Socket();
    return socket && NetUtils::IsSocketConnected(*socket);
}

// Must come before `HandleConnected`, which remembers the connection stored here.
void NetConnector::HandleInitialize(ConnectionPtr connection) { ExchangeConnection(std::move(connection)); }

void NetConnector::HandleConnected(bool connected) {
    // A failure is not reported to the listeners. It shows in `IsConnecting`, which becomes false
    // once the client stops running.
    if (!connected) return;
    ThreadMgr::RunInMainThread([self = shared_from_this(), connection = Connection()] {
        // If a newer connection has replaced `connection`, do not report the success of the old connection.
        const ConnectionPtr current = self->Connection();
        // Also notifies if the connection is already gone; `GameServer::OnConnectResult` ignores
        // such a success.
        if (!current || current == connection) self->Notify(self->onConnectResult_, SocketError::Success);
    });
}

void NetConnector::Handle(Bytes message) {
    if (message.size() < NetMsgData::MsgIDSize) {
        return D::Warning("Ignoring a message of {0} bytes: it is too short for a message id", message.size());
    }
    NetMsgMgr::AddMsg(NetMsgData::FromByte(std::move(message)));
}

void NetConnector::HandleDisconnected() {
    // Cleared at once, not in the queued call, so that sends in between are dropped with a warning
    // instead of using the closed connection.
    ExchangeConnection(nullptr);
    ThreadMgr::RunInMainThread(
        [self = shared_from_this()] { self->Notify(self->onDisconnected_, SocketError::Disconnecting); });
}

void NetConnector::Register(Listeners& listeners, Callback<SocketError> callback) {
    const std::lock_guard lock(listenersLock_);
    listeners.push_back(std::move(callback));
}

// Copies the list under the lock and calls the listeners without it, so a listener may call
// `Register` without a deadlock; the addition counts from the next result. `Guard` wraps each call
// separately, so an exception in one listener does not skip the others.
void NetConnector::Notify(const Listeners& listeners, SocketError result) const {
    std::unique_lock lock(listenersLock_);
    const Listeners current = listeners;
    lock.unlock();
    for (const Callback<SocketError>& listener : current) Guard([&] { listener(result); });
}

NetConnector::ConnectionPtr NetConnector::Connection() const {
    const std::lock_guard lock(connectionLock_);
    return connection_;
}

// Returns the old connection, so that its last reference is released by the caller, after the
// lock.
NetConnector::ConnectionPtr NetConnector::ExchangeConnection(ConnectionPtr connection) {
    const std::lock_guard lock(connectionLock_);
    return std::exchange(connection_, std::move(connection));
}

}  // namespace Qelt
