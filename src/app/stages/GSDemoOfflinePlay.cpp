/*
 * Drives a reconnection as a small state machine: connect to the gateway, authenticate if the
 * access token has expired or was refused, then log in. Network answers and the step timer both
 * move it on, and an answer counts only while `step_` names the step that waits for it. A failed
 * step returns to `Idle` through `OnFail`, whose event makes the handler disconnect, while a
 * success makes the handler queue the gameplay stage.
 */
#include "app/stages/GSDemoOfflinePlay.h"

#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoGamePlay.h"
#include "app/stages/GSDemoLogin.h"
#include "app/stages/GSStateUtil.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "app/stages/LoginLog.h"
#include "core/log/D.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/GameTime.h"
#include "net/link/MessageMgr.h"
#include "ui/panels/GameHooks.h"

using Qelt::D;

namespace {

// Both answer callbacks are registered under this key, so that `Exit` can remove them with one
// call.
constexpr const char* kReconnectListener = "Reconnect";

}  // namespace

HLDemoOfflinePlay::HLDemoOfflinePlay(const IGState& stage)
    : GSHandler(stage, {TEventType::ApplicationResume, TEventType::TryReconnect, TEventType::ReconnectBegin,
                        TEventType::ReconnectFail, TEventType::ReconnectSuccess}) {}

void HLDemoOfflinePlay::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    if (type == TEventType::ReconnectBegin) {
        D::Log("reconnect begin!");
    } else if (type == TEventType::ReconnectSuccess) {
        D::Log("reconnect success!");
        // From here on `IsInCharge` is false for this stage, so a repeated event cannot queue a
        // second gameplay stage.
        GSSwitchMgr::AddStage(std::make_shared<GSDemoGamePlay>());
        Game::Data::GameData::I().ServerData().SyncToServer();
    } else if (type == TEventType::ReconnectFail) {
        D::Log("reconnect failed!");
        GameServer::Disconnect();
    } else if (auto* stage = dynamic_cast<GSDemoOfflinePlay*>(GSSwitchMgr::CurrentState())) {
        // Reached by the two remaining registered types, `ApplicationResume` and `TryReconnect`.
        stage->TryReconnect();
    }
}

Task GSDemoOfflinePlay::Prepare() {
    MessageMgr::RegisterMsg<cspb::AuthAck>(kReconnectListener, Bind(this, &GSDemoOfflinePlay::OnAuthAck));
    MessageMgr::RegisterMsg<cspb::LoginAck>(kReconnectListener, Bind(this, &GSDemoOfflinePlay::OnLoginAck));
    SetPrepared(true);
    return GSBase::Prepare();
}

Task GSDemoOfflinePlay::Exit() {
    MessageMgr::UnregisterMsg(kReconnectListener);
    return GSBase::Exit();
}

void GSDemoOfflinePlay::Update() {
    stepTime_.Count();
    if (step_ == ReconnectStep::Idle) {
        AllowAttemptsAfterPause();
    } else if (stepTime_.Total() > STEP_TIMEOUT) {
        D::Error("reconnect step timeout, cur={0}", step_);
        OnFail();
    } else if (step_ == ReconnectStep::GateWay && GameServer::HasConnectFailed()) {
        ConnectGateCallBack(SocketError::NotConnected);
    }
}

void GSDemoOfflinePlay::AllowAttemptsAfterPause() {
    if (disableTime_ == 0) return;
    // If the clock was set back, `rested` is negative. Allow attempts at once instead of waiting even longer.
    const int64_t rested = GameTime::LocalTime() - disableTime_;
    // With `disableTime_` at 1,000,000, a clock of 1,300,000 gives 300,000, which still counts as
    // paused. The pause ends at 1,300,001.
    if (rested >= 0 && rested <= DISABLE_INTERVAL) return;
    disableTime_ = 0;
    reconnCount_ = 0;
}

void GSDemoOfflinePlay::TryReconnect() {
    if (step_ != ReconnectStep::Idle) return D::Error("already reconnecting");
    // The pause may have ended since the last `Update`, for example while the device was suspended.
    AllowAttemptsAfterPause();
    if (reconnCount_ >= MAX_RECONN_TIMES) return D::Warning("reconnect has already failed too many times");
    ++reconnCount_;
    // The step is set before the event and the connection, so that even an immediate callback
    // finds the step it expects.
    EnterStep(ReconnectStep::GateWay);
    EventMgr::FireEvent(TEventType::ReconnectBegin);
    // If the gateway's address is missing or malformed, the callback never comes. The checks in
    // `Update` then end the attempt.
    GSStateUtil::DoConnectGate(Bind(this, &GSDemoOfflinePlay::ConnectGateCallBack));
}

void GSDemoOfflinePlay::ConnectGateCallBack(SocketError code) {
    if (!ExpectStep(ReconnectStep::GateWay)) return;
    LoginLog::ConnectResult(code);
    if (code != SocketError::Success) return OnFail();
    if (tokenWasRefused_ || LoginMgr::I().IsAccessTokenExpired()) {
        EnterStep(ReconnectStep::Auth);
        GSStateUtil::DoReconnectAuth();
    } else {
        EnterStep(ReconnectStep::Login);
        GSStateUtil::DoReconnectLogin();
    }
}

void GSDemoOfflinePlay::OnAuthAck(const cspb::AuthAck& ack) {
    LoginLog::AuthAck(ack.errCode);
    if (!ExpectStep(ReconnectStep::Auth)) return;
    if (ack.errCode != cspb::ErrCodeSuccess) {
        LoginLog::AuthFailure(ack.errCode);
        return OnFail();
    }
    EnterStep(ReconnectStep::Login);
    LoginMgr::I().loginData.accessToken = ack.accessToken;
    GSStateUtil::DoReconnectLogin();
}

void GSDemoOfflinePlay::OnLoginAck(const cspb::LoginAck& ack) {
    LoginLog::LoginAck(ack.errCode);
    // Once another stage is queued, the handler ignores this stage's events, so a late answer must
    // not change the login data either.
    if (!ExpectStep(ReconnectStep::Login) || !IsInCharge()) return;
    if (const cspb::ErrCode outcome = GSDemoLogin::OutcomeOf(ack); outcome != cspb::ErrCodeSuccess) {
        LoginLog::LoginFailure(outcome);
        // Each refused login overwrites this flag. A refusal that a new token may cure sends the
        // next attempt through `Auth`, and one for another reason clears the flag.
        tokenWasRefused_ = LoginFailure::MayNeedNewToken(outcome);
        return OnFail();
    }
    // Relies on `OutcomeOf`, which reports a successful answer without the player's data as an
    // error.
    if (ack.playerInfo->unifyInfo->ID != Logic::LPlayer::I().PlayerID) return RestartLogin();
    LoginMgr::I().loginData.playerid = ack.playerID;
    EventMgr::FireEvent(TEventType::ReconnectSuccess);
}

// Called if a reconnection returns another character. The running game belongs to the previous character and must not
// be saved for the new one.
void GSDemoOfflinePlay::RestartLogin() {
    D::Warning("The reconnection returned another character: restarting the login");
    // In `Idle`, `Update` no longer checks the step's time, so no `ReconnectFail` follows while
    // the restart is under way.
    EnterStep(ReconnectStep::Idle);
    StopListening();
    UI::GameHooks::Get().restart();
}

void GSDemoOfflinePlay::OnFail() {
    // `TryReconnect` counts an attempt when it starts. The third one therefore fails with a count
    // of 3, and the pause begins here.
    if (reconnCount_ >= MAX_RECONN_TIMES) disableTime_ = GameTime::LocalTime();
    // The step is `Idle` before listeners hear of the failure, so that a new `TryReconnect` is not
    // turned away as already running.
    EnterStep(ReconnectStep::Idle);
    EventMgr::FireEvent(TEventType::ReconnectFail);
}

void GSDemoOfflinePlay::EnterStep(ReconnectStep step) {
    step_ = step;
    // Gives each step its own `STEP_TIMEOUT`, so an attempt with all three steps may take about 30
    // seconds.
    stepTime_ = {};
}

bool GSDemoOfflinePlay::ExpectStep(ReconnectStep step) const {
    if (step_ != step) D::Warning("invalid reconnect step");
    return step_ == step;
}
