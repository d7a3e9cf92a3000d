#pragma once

#include "app/stages/GSBase.h"
#include "net/link/CappedStopwatch.h"
#include "net/link/SocketError.h"
#include "protocol/messages/Login.h"

DESCRIBED_ENUM(ReconnectStep, Idle, GateWay, Auth, Login);

/// Tries to reconnect at the events `ApplicationResume` and `TryReconnect`, and handles the events that report the
/// result.
class HLDemoOfflinePlay final : public GSHandler {
public:
    explicit HLDemoOfflinePlay(const IGState& stage);
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The stage for playing without a connection to the game server. Its handler calls `TryReconnect`.
class GSDemoOfflinePlay final : public GSBase<HLDemoOfflinePlay> {
public:
    static constexpr int MAX_RECONN_TIMES = 3;
    static constexpr int64_t STEP_TIMEOUT = 10'000;       ///< Milliseconds.
    static constexpr int64_t DISABLE_INTERVAL = 300'000;  ///< Milliseconds. See `TryReconnect`.

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    /// Starts an attempt to reconnect, unless an attempt is running. After `MAX_RECONN_TIMES` failed attempts, does
    /// nothing for `DISABLE_INTERVAL`.
    void TryReconnect();
    ReconnectStep Step() const { return step_; }

private:
    void AllowAttemptsAfterPause();
    void ConnectGateCallBack(SocketError code);
    void OnAuthAck(const cspb::AuthAck& ack);
    void OnLoginAck(const cspb::LoginAck& ack);
    void RestartLogin();
    void OnFail();
    void EnterStep(ReconnectStep step);
    /// Logs a warning and returns false if the attempt is at another step.
    bool ExpectStep(ReconnectStep step) const;

    ReconnectStep step_ = ReconnectStep::Idle;
    CappedStopwatch stepTime_;
    int64_t disableTime_ = 0;
    int reconnCount_ = 0;
    /// If true, the next attempt requests a new access token first, even if the old one has not expired.
    bool tokenWasRefused_ = false;
};
