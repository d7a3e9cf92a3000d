#include "app/stages/LoginFailure.h"

#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "net/link/GameServer.h"
#include "ui/notices/UIMsgBox.h"

using Qelt::Localization::LocalizationMgr;

namespace {

void RetryStage() {
    GSCore::ShowLoadingScreen();
    GSSwitchMgr::ReenterCurrentStage();
}

void BeginAtGateway() {
    GSCore::ShowLoadingScreen();
    GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
}

}  // namespace

std::string LoginFailure::Text(const FormatArgument& code) {
    return LocalizationMgr::Format("LC_MENU_sever_login_fail", code);
}

bool LoginFailure::BlamesToken(cspb::ErrCode code) {
    return code == cspb::ErrCodePfAuthFailed || code == cspb::ErrCodePfLoginFail;
}

void LoginFailure::OfferRetry(const FormatArgument& code) { LoginMgr::ShowLogfailWindow(&RetryStage, Text(code)); }

void LoginFailure::OfferReload() {
    LoginMgr::ShowLogfailWindow(&RetryStage, LocalizationMgr::Get("LC_MENU_scene_load_fail"));
}

void LoginFailure::OfferNewLogin(const std::string& text) { LoginMgr::ShowLogfailWindow(&BeginAtGateway, text); }

void LoginFailure::OfferRestart() {
    GameServer::Disconnect();
    UI::UIMsgBox::PushNetDisconnectBox();
}
