#include "chat/connection/ConnectionMgr.h"

#include "chat/ChatImplement.h"
#include "chat/ChatMsgMgr.h"
#include "chat/ChatState.h"
#include "chat/utils/Logger.h"

namespace Qelt::Chat {

void ConnectionMgr::Init(bool autoReconnect) { autoReconnect_ = autoReconnect; }

void ConnectionMgr::Reset() {
    isOnline_ = false;
    StopMonitorConnection();
    reconnectTimer_.Stop();
    HeartBeat::Instance().StopHeartBeat();
}

void ConnectionMgr::OnLoginSuccess() {
    isOnline_ = true;
    StartMonitorConnection();
    HeartBeat::Instance().StartHeartBeat();
}

void ConnectionMgr::OnLoginFail() {
    if (autoReconnect_) reconnectTimer_.Start();
}

void ConnectionMgr::OnDisconnect() {
    Reset();
    Logger::Log("检测到网路连接已断开，尝试重新连接......");
    QueueForThisLogin([] { Raise(&IChatClientHandler::OnDisconnect); });
    Reconnect();
}

void ConnectionMgr::Reconnect() {
    Logger::Log("正在重新连接......");
    ChatImplement::Connect(/*autoReconnect=*/false);
}

void ConnectionMgr::LongTermTimerCallback() {
    // While the inbox is full, the connection reads nothing, so missing data does not mean that the connection is lost.
    // Do not reconnect now. Also wait one more interval, so that the server has time to answer.
    const bool isInboxFull = ChatMsgMgr::IsFull();
    if (!receiveMsgInMonitorInterval_.exchange(isInboxFull) && !isInboxFull) OnDisconnect();
}

void ConnectionMgr::ReconnectCallback() {
    reconnectTimer_.Stop();
    if (!IsOnline()) Reconnect();
}

void HeartBeat::Ping() {
    XmppClient* client = Client();
    if (!client) return;
    const XmlElement ping{.name = "ping", .attributes = {{"xmlns", "urn:xmpp:ping"}}};
    client->Send(Stanza::Iq("get", Stanza::NewId(), client->Account().domain, ping));
}

}  // namespace Qelt::Chat
