/*
 * Asks the provider for a login and turns its answer into the event `SDKLogin`, whose handler
 * chooses the authentication that follows. A success fills the shared `loginData` and queues
 * `GSDemoAuth`, while a failure falls back to an anonymous authentication.
 */
#include "app/stages/GSDemoSDK.h"

#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/SDK.h"
#include "app/stages/GSDemoAuth.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"

void HLDemoSDK::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    LoginMgr::I().DeleteCacheByAction(CharacterAction::SDKLogin);
    if (!args.Get<bool>(0)) return GSDemoAuth::QueueAnonymous(PlatformInfo::I().GetUDID());

    const auto& user = args.Get<SDKLoginUserInfo>(1);
    CurrentLoginData& login = LoginMgr::I().loginData;
    login.logintype = LoginAuthType::GetAuthType(args.Get<SDKLoginType>(2));
    login.passport = user.UserId;
    login.password = user.Token;
    GSSwitchMgr::AddStage(std::make_shared<GSDemoAuth>(LoginMgr::I().GetCachedAuthReq()));
}

Task GSDemoSDK::Prepare() {
    DoLoginSDK();
    return GSBase::Prepare();
}

void GSDemoSDK::DoLoginSDK() { SDK::I().Login(type_, Bind(this, &GSDemoSDK::OnProviderAnswer), type_); }

void GSDemoSDK::OnProviderAnswer(bool success, const SDKLoginUserInfo& user, const std::any&) {
    // Only the first answer counts. It marks the stage as prepared, so a repeated answer neither
    // changes `isSuccess_` nor fires a second event.
    if (Prepared()) return;
    isSuccess_ = success;
    if (!success) Qelt::D::Error("[GSSDK] Failed to login , error code: {0}", type_);
    SetPrepared(true);
    EventMgr::FireEvent(TEventType::SDKLogin, {success, user, type_});
}
