/*
 * Sends the authentication request and leads the login to its next stage. `OnAuthReqAck` stores a
 * successful answer and fires `AuthLogin`, for a failure too. `HLDemoAuth` receives the event and
 * queues a stage or offers a retry. If no answer comes, `Update` ends the preparation instead.
 */
#include "app/stages/GSDemoAuth.h"

#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoLogin.h"
#include "app/stages/GSSelectRole.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "app/stages/LoginLog.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"
#include "net/link/MessageMgr.h"
#include "sdk/login/SDKAuth.h"

namespace {

constexpr const char* kAuthListener = "Login";

void KeepServersAndCharacters(const cspb::AuthAck& ack) {
    LoginMgr& login = LoginMgr::I();
    // Clear both maps first, so that no entries of the previous answer remain.
    login.m_Servers.Clear();
    login.m_Characters.Clear();
    for (const cspb::Server& server : ack.servers) login.m_Servers[server.serverID] = server;
    for (const cspb::Character& character : ack.characters) login.m_Characters[character.playerID] = character;
}

}  // namespace

void HLDemoAuth::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    if (!args.Get<bool>(0)) return LoginFailure::OfferRetry(args.Get<cspb::ErrCode>(1));

    LoginMgr& login = LoginMgr::I();
    login.SetAuthData(args.Get<cspb::AuthAck>(2));
    const CharacterPtr last = login.GetLastCharacter();
    // `GSDemoLogin::DoLogin` clears this flag, so later logins skip the role selection. `last` can
    // be null; `GSDemoLogin` then creates a character.
    if (last && LoginMgr::IS_START_GAME_LOGIN) {
        login.ChooseCharacter(last);
        GSSwitchMgr::AddStage(std::make_shared<GSSelectRole>());
    } else {
        GSDemoLogin::Queue(last);
    }
}

void GSDemoAuth::QueueAnonymous(const std::string& identity) {
    CurrentLoginData& login = LoginMgr::I().loginData;
    login.logintype = LoginAuthType::Anonymous;
    login.passport = identity;
    login.password = Qelt::SDKAuth::AnonymousPassword();
    GSSwitchMgr::AddStage(std::make_shared<GSDemoAuth>(LoginMgr::I().GetCachedAuthReq()));
}

Task GSDemoAuth::Prepare() {
    // Register before the request is sent, so that the answer finds its listener.
    MessageMgr::RegisterMsg<cspb::AuthAck>(kAuthListener, Bind(this, &GSDemoAuth::OnAuthReqAck));
    DoAuthLogin();
    return GSBase::Prepare();
}

Task GSDemoAuth::Exit() {
    MessageMgr::UnregisterMsg<cspb::AuthAck>(kAuthListener);
    return GSBase::Exit();
}

void GSDemoAuth::Update() {
    if (!answer_.HasFailed()) return;
    // Ends the wait in `Prepare` after a failure too. Otherwise the stage would stay in its
    // preparation.
    SetPrepared(true);
    if (IsInCharge()) LoginFailure::OfferRestart();
}

void GSDemoAuth::DoAuthLogin() {
    Qelt::D::Warning("GSAuth-userType:{0}", request_.userType);
    answer_.Start("AuthReq");
    MessageMgr::Send(request_);
}

void GSDemoAuth::OnAuthReqAck(const cspb::AuthAck& ack) {
    LoginLog::AuthAck(ack.errCode);
    // A late or repeated answer is logged above, but changes nothing.
    if (!answer_.Accept()) return;
    isSuccess_ = ack.errCode == cspb::ErrCodeSuccess;
    if (isSuccess_) {
        KeepServersAndCharacters(ack);
        LoginMgr::I().loginData.accessToken = ack.accessToken;
    } else {
        LoginLog::AuthFailure(ack.errCode);
    }
    SetPrepared(true);
    EventMgr::FireEvent(TEventType::AuthLogin, {isSuccess_, ack.errCode, ack});
}
