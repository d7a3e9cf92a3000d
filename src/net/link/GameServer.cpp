#include "net/link/GameServer.h"

#include <stdexcept>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"
#include "net/link/NetConnector.h"
#include "net/link/NetMgr.h"

using Qelt::D;

namespace {

struct LinkState {
    std::shared_ptr<Qelt::NetConnector> connector;
    Callback<SocketError> whenConnectEnds;
    bool awaitsResult = false;
    CallbackList<> opened;
};

LinkState& TheLink() { return Immortal<LinkState>(); }

Qelt::NetConnector& Connector() {
    return TheLink().connector ? *TheLink().connector : throw std::logic_error("GameServer::Init has not run");
}

void OnConnectResult(SocketError errorInfo) {
    // Told a frame later, it may be the success of a link that is gone again, or was given up for a newer connect.
    if (errorInfo == SocketError::Success && !GameServer::IsConnected()) return;
    TheLink().awaitsResult = false;
    if (errorInfo == SocketError::Success) {
        D::Warning("服务器连接成功.");
        TheLink().opened.Invoke();
    } else {
        D::Warning("服务器连接失败, err = {0}", errorInfo);
    }
    TheLink().whenConnectEnds(errorInfo);
}

void OnDisconnect(SocketError errorInfo) {
    D::Warning("服务器断开连接, err = {0}", errorInfo);
    EventMgr::FireEvent(TEventType::GatewayDisconnect, {errorInfo});
}

}  // namespace

void GameServer::Init() {
    TheLink().connector = Qelt::NetMgr::CreateConnector("GSConnector");
    Connector().RegisterConnectResult(&OnConnectResult);
    Connector().RegisterDisconnected(&OnDisconnect);
}

bool GameServer::DoConnect(const std::string& address, int port, Callback<SocketError> callback) {
    TheLink().whenConnectEnds = std::move(callback);
    TheLink().awaitsResult = true;
    const bool started = Connector().ConnectToServer(address, port);
    D::Log("发起服务器链接, addr = {0}, port = {1}", address, port);
    return started;
}

void GameServer::Disconnect() {
    TheLink().awaitsResult = false;
    if (TheLink().connector) Connector().DisconnectFromServer();
}

bool GameServer::HasConnectFailed() { return TheLink().awaitsResult && !Connector().IsConnecting() && !IsConnected(); }

void GameServer::Send(ByteView msg) { Connector().SendToServer(msg); }

bool GameServer::CheckConnect() {
    if (TheLink().connector && Connector().IsConnectedByTest()) return true;
    Disconnect();
    return false;
}

bool GameServer::IsConnected() { return TheLink().connector && Connector().IsConnected(); }

CallbackList<>& GameServer::LinkOpened() { return TheLink().opened; }
