#pragma once

#include <atomic>

#include "chat/connection/ChannelHandler.h"
#include "chat/connection/ChatTimer.h"
#include "chat/utils/Singleton.h"

namespace Qelt::Chat {

/// Decides when the link counts as lost and when to try again. Only silence counts, a closed socket does not: a loss
/// is found 30 to 60 seconds after the last word of the server. Called under the connection's lock.
class ConnectionMgr : public Utils::Singleton<ConnectionMgr> {
public:
    static constexpr std::chrono::milliseconds longTermMonitorInterval{30000};
    static constexpr std::chrono::milliseconds reconnectInterval{5000};

    /// Without `autoReconnect` a failed connect is not repeated. A loss starts one connect either way.
    void Init(bool autoReconnect);
    /// Offline, with no timer running.
    void Reset();

    void OnLoginSuccess();
    void OnLoginFail();
    void OnDisconnect();
    void Reconnect();
    void StartMonitorConnection() { longTermMonitorTimer_.Start(); }
    void StopMonitorConnection() { longTermMonitorTimer_.Stop(); }

    // These two need no lock.
    bool IsOnline() const { return isOnline_; }
    void OnReceiveMsg() { receiveMsgInMonitorInterval_ = true; }

private:
    void LongTermTimerCallback();
    void ReconnectCallback();

    std::atomic<bool> isOnline_ = false;
    std::atomic<bool> receiveMsgInMonitorInterval_ = false;
    bool autoReconnect_ = false;
    ChatTimer longTermMonitorTimer_{longTermMonitorInterval, [this] { LongTermTimerCallback(); }};
    ChatTimer reconnectTimer_{reconnectInterval, [this] { ReconnectCallback(); }};
};

/// Gives the server something to answer, so that a living link is never silent.
class HeartBeat : public Utils::Singleton<HeartBeat> {
public:
    static constexpr std::chrono::milliseconds heartBeatInterval{15000};

    void StartHeartBeat() { heartBeatTimer_.Start(); }
    void StopHeartBeat() { heartBeatTimer_.Stop(); }
    static void Ping();

private:
    static void TimerCallback() { Ping(); }

    ChatTimer heartBeatTimer_{heartBeatInterval, TimerCallback};
};

class DetectConnectionHandler : public ChannelHandler {
public:
    void ChannelRead(const ChannelContext&, std::string_view) override { ConnectionMgr::Instance().OnReceiveMsg(); }
};

}  // namespace Qelt::Chat
