/*
 * Keeps one connector to the game server and the callback of the latest connect, both in `gLink`.
 * `DoConnect` and `LookUpAndConnect` first cancel an earlier lookup and store the callback; then
 * `Connect` starts the connector, for a host name only after a worker has resolved it. The
 * connector reports to `OnConnectResult`, which raises `opened` and then calls the stored
 * callback. `Init` must run before a connect or a send, because `Connector` throws until then.
 */
#include "net/link/GameServer.h"

#include <stdexcept>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Workers.h"
#include "net/events/EventMgr.h"
#include "net/link/NetConnector.h"
#include "net/link/NetMgr.h"

using Qelt::D;

namespace {

struct LinkState {
    std::shared_ptr<Qelt::NetConnector> connector;
    Callback<SocketError> whenConnectEnds;
    // True from the start of a connect until its result is handled or `StopWaiting` runs. Stays
    // false during a name lookup, so `HasConnectFailed` does not take the lookup for a failure.
    bool awaitsResult = false;
    TaskHandle lookUp;
    CallbackList<> opened;
};

Immortal<LinkState> gLink;

Qelt::NetConnector& Connector() {
    return gLink->connector ? *gLink->connector : throw std::logic_error("GameServer::Init has not run");
}

void OnConnectResult(SocketError errorInfo) {
    // The socket thread queues a success for the next frame. Ignore the success if the connection was closed before
    // this call.
    if (errorInfo == SocketError::Success && !GameServer::IsConnected()) return;
    // Cleared before the callbacks run, because one of them may start a new connect, which sets it
    // again.
    gLink->awaitsResult = false;
    if (errorInfo == SocketError::Success) {
        D::Warning("服务器连接成功.");
        gLink->opened.Invoke();
    } else {
        D::Warning("服务器连接失败, err = {0}", errorInfo);
    }
    gLink->whenConnectEnds(errorInfo);
}

/// `place` is `address` itself or its IP addresses.
bool Connect(const std::string& address, auto place, int port) {
    // Must be set before the call below. A refused start calls `OnConnectResult` within that call,
    // which clears the flag; setting it afterwards would make `HasConnectFailed` report the same
    // failure again.
    gLink->awaitsResult = true;
    const bool started = Connector().ConnectToServer(std::move(place), port);
    D::Log("发起服务器链接, addr = {0}, port = {1}", address, port);
    return started;
}

// Takes the name by value, because the coroutine continues after the caller's string may be gone.
Task ConnectOnceFound(std::string name, int port) {
    // The worker's lambda holds its own reference, so the vector stays valid even if the coroutine
    // ends before the lookup does.
    const auto addresses = std::make_shared<std::vector<Net::IPAddress>>();
    const std::shared_ptr<Operation> lookUp =
        Workers::Start([name, addresses] { *addresses = Net::IPAddress::Resolve(name); });
    co_await lookUp;
    if (lookUp->Error().empty()) {
        Connect(name, std::move(*addresses), port);
    } else {
        D::Warning(lookUp->Error());
        OnConnectResult(SocketError::NotConnected);
    }
}

/// Cancels the pending name lookup. `HasConnectFailed` returns false until the next connect.
void StopWaiting() {
    Scheduler::Stop(gLink->lookUp);
    gLink->awaitsResult = false;
}

void OnDisconnect(SocketError errorInfo) {
    D::Warning("服务器断开连接, err = {0}", errorInfo);
    EventMgr::FireEvent(TEventType::GatewayDisconnect, {errorInfo});
}

}  // namespace

void GameServer::Init() {
    // Callbacks in `opened` survive a repeated `Init`; only the connector is replaced.
    StopWaiting();
    gLink->connector = Qelt::NetMgr::CreateConnector("GSConnector");
    Connector().RegisterConnectResult(&OnConnectResult);
    Connector().RegisterDisconnected(&OnDisconnect);
}

bool GameServer::DoConnect(const std::string& address, int port, Callback<SocketError> callback) {
    StopWaiting();
    gLink->whenConnectEnds = std::move(callback);
    return Connect(address, address, port);
}

void GameServer::LookUpAndConnect(const std::string& address, int port, Callback<SocketError> callback) {
    if (Net::IPAddress::TryParse(address)) {
        DoConnect(address, port, std::move(callback));
        return;
    }
    // Otherwise, an earlier lookup could finish later and report its result to the new callback.
    StopWaiting();
    Connector().Close();
    gLink->whenConnectEnds = std::move(callback);
    gLink->lookUp = Scheduler::Start(ConnectOnceFound(address, port));
}

void GameServer::Disconnect() {
    StopWaiting();
    if (gLink->connector) Connector().DisconnectFromServer();
}

// The flag is tested first: before `Init` it is false, so `Connector` is not reached and cannot
// throw.
bool GameServer::HasConnectFailed() { return gLink->awaitsResult && !Connector().IsConnecting() && !IsConnected(); }

void GameServer::Send(ByteView msg) { Connector().SendToServer(msg); }

bool GameServer::CheckConnect() {
    if (!IsConnected()) return false;
    if (Connector().IsConnectedByTest()) return true;
    Connector().DisconnectFromServer();
    return false;
}

bool GameServer::IsConnected() { return gLink->connector && Connector().IsConnected(); }

CallbackList<>& GameServer::LinkOpened() { return gLink->opened; }
