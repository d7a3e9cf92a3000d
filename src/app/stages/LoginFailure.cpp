#include "app/stages/LoginFailure.h"

#include "app/loading/LogoLoading.h"
#include "app/loading/WaitHint.h"
#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/tasks/Scheduler.h"
#include "net/link/GameServer.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

using Qelt::Localization::LocalizationMgr;

namespace {

constexpr float kPauseWithoutBoxSeconds = 5;

void RetryStage() {
    GSCore::ShowLoadingScreen();
    GSSwitchMgr::ReenterCurrentStage();
}

void RestartAtGateway() {
    GSCore::ShowLoadingScreen();
    GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
}

/// Waits until the message box has loaded. If its template is missing, shows the text on the loading screen instead,
/// and calls `action` after a pause.
Task ReplaceMissingBox(std::string boxName, std::string text, Callback<> action) {
    const Wait loaded = Wait::Until([boxName] {
        const Ref<UI::UIBase> box = UI::WndMgr::Get(boxName);
        return !box || box->IsLoaded();
    });
    co_await loaded;
    if (UI::WndMgr::Get(boxName)) co_return;

    const IGState* failedStage = GSSwitchMgr::CurrentState();
    {
        GSCore::ShowLoadingScreen();
        WaitHint hint(text);
        hint.Show(text + "\n" + LocalizationMgr::Get("LC_MENU_wait_trying"));
        LogoLoading::ToggleNetworkErrorMark(true);
        co_await Wait::Seconds(kPauseWithoutBoxSeconds);
        LogoLoading::ToggleNetworkErrorMark(false);
    }
    if (GSSwitchMgr::CurrentState() == failedStage) action();
}

/// Returns a function that calls `action` only while the failed stage is the current one and no other stage is queued.
/// The message box may stay open longer, and its button must not affect a later stage.
Callback<> IfStageIsCurrent(Callback<> action) {
    const auto* const failed = dynamic_cast<GSCore*>(GSSwitchMgr::CurrentState());
    if (!failed) return action;
    return [failed = failed->weak_from_this(), action] {
        const auto stage = failed.lock();
        if (stage && GSSwitchMgr::IsInCharge(*stage)) action();
    };
}

void Offer(Callback<> retry, const std::string& text) {
    const Callback<> action = IfStageIsCurrent(retry);
    // Close an older message box, because an open box would keep its old text and button.
    UI::WndMgr::Hide<UI::UIMsgBox>();
    LoginMgr::ShowLogfailWindow(action, text);
    Scheduler::Start(ReplaceMissingBox(UI::WndMgr::Name<UI::UIMsgBox>(), text, action));
}

}  // namespace

std::string LoginFailure::Text(const FormatArgument& code) {
    return LocalizationMgr::Format("LC_MENU_sever_login_fail", code);
}

bool LoginFailure::MayNeedNewToken(cspb::ErrCode code) {
    return code == cspb::ErrCodePfAuthFailed || code == cspb::ErrCodePfLoginFail;
}

void LoginFailure::OfferRetry(const FormatArgument& code) { Offer(&RetryStage, Text(code)); }

void LoginFailure::OfferReload() { Offer(&RetryStage, LocalizationMgr::Get("LC_MENU_scene_load_fail")); }

void LoginFailure::OfferNewLogin(const std::string& text) { Offer(&RestartAtGateway, text); }

void LoginFailure::OfferRestart() {
    GameServer::Disconnect();
    UI::UIMsgBox::PushNetDisconnectBox();
    Scheduler::Start(ReplaceMissingBox(UI::UIMsgBox::BoxNetDisconnect::kName,
                                       LocalizationMgr::Get("LC_MENU_server_disconnected_title"),
                                       UI::GameHooks::Get().restart));
}
