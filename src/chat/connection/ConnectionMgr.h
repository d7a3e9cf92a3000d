#pragma once

#include <atomic>

#include "chat/connection/ChannelHandler.h"
#include "chat/connection/ChatTimer.h"
#include "chat/utils/Singleton.h"

namespace Qelt::Chat {

/// Detects the loss of the connection and reconnects. The connection counts as lost if no data has arrived during a
/// whole monitor interval. This is detected 30 to 60 seconds after the last data, even if the socket was closed
/// earlier. The caller must hold the lock of `LockConnection`.
class ConnectionMgr : public Utils::Singleton<ConnectionMgr> {
public:
    static constexpr std::chrono::milliseconds longTermMonitorInterval{30000};
    static constexpr std::chrono::milliseconds reconnectInterval{5000};

    /// With `autoReconnect`, a failed connect is repeated after `reconnectInterval`. Without it, the chat tries to
    /// connect only once after each loss of the connection.
    void Init(bool autoReconnect);
    /// Marks the chat as offline and stops the timers. Does not close the connection.
    void Reset();

    void OnLoginSuccess();
    void OnLoginFail();
    void OnDisconnect();
    void Reconnect();
    void StartMonitorConnection() { longTermMonitorTimer_.Start(); }
    void StopMonitorConnection() { longTermMonitorTimer_.Stop(); }

    // The next two functions need no lock.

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

/// Pings the server regularly. The answers show that the connection is alive.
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
