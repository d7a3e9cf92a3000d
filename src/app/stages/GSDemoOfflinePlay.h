#pragma once

#include "app/stages/GSBase.h"
#include "net/link/ListeningTime.h"
#include "net/link/SocketError.h"
#include "protocol/messages/Login.h"

DESCRIBED_ENUM(ReconnectStep, Idle, GateWay, Auth, Login);

/// Starts an attempt to reconnect at `ApplicationResume` and `TryReconnect`, and acts on its outcome.
class HLDemoOfflinePlay final : public GSHandler {
public:
    explicit HLDemoOfflinePlay(const IGState& stage);
    void Handler(TEventType type, const EventArgs& args) override;
};

/// Play goes on without a link. The stage starts no attempt to reconnect by itself.
class GSDemoOfflinePlay final : public GSBase<HLDemoOfflinePlay> {
public:
    static constexpr int MAX_RECONN_TIMES = 3;
    static constexpr int64_t STEP_TIMEOUT = 10'000;       ///< Milliseconds.
    static constexpr int64_t DISABLE_INTERVAL = 300'000;  ///< Milliseconds from the last refusal to new attempts.

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    /// Refused while an attempt runs, and when the attempts are used up.
    void TryReconnect();
    ReconnectStep Step() const { return step_; }

private:
    void AllowAttemptsAfterRest();
    void ConnectGateCallBack(SocketError code);
    void OnAuthAck(const cspb::AuthAck& ack);
    void OnLoginAck(const cspb::LoginAck& ack);
    void LogInAnew();
    void OnFail();
    void EnterStep(ReconnectStep step);
    /// Warns if the attempt is at another step.
    bool ExpectStep(ReconnectStep step) const;

    ReconnectStep step_ = ReconnectStep::Idle;
    ListeningTime stepTime_;
    int64_t disableTime_ = 0;
    int reconnCount_ = 0;
    /// The next attempt authenticates first, though the token has not expired.
    bool tokenWasRefused_ = false;
};
