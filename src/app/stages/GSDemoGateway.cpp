/*
 * Opens the gateway connection and chooses how the player then authenticates. `DoConnectGate`
 * starts a time-out and connects. The network's result, a time-out and a missing address all end
 * in `ConnectGateCallBack`, which accepts one result per attempt. It fires `GatewayLogin` at once
 * or, in the developer mode, after an identity was typed. `HLDemoGateway` then queues an anonymous
 * or a provider login, or offers a retry.
 */
#include "app/stages/GSDemoGateway.h"

#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/login/UILoginDeveloper.h"
#include "app/services/BILog.h"
#include "app/stages/GSDemoAuth.h"
#include "app/stages/GSDemoSDK.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "app/stages/LoginLog.h"
#include "core/MainConfig.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "game/GamePlay.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/WndMgr.h"

using Qelt::D;
using Qelt::Localization::LocalizationMgr;

namespace {

// Returns no address if no server is selected; `DoConnectGate` then treats this as a failed
// connection.
std::optional<GateAddress> FindDeveloperServer() {
    if (const auto server = MainConfig::I->GetCanCanConnectServer()) {
        // `GetCanCanConnectServer` has deleted all stored settings. Store the address of the developer server, because
        // reconnections need the setting "gate_addr".
        Qelt::Entrance::SetEntranceInfo("gate_addr", GateAddress{server->servertIp, server->servertPort}.ToString());
        return GSStateUtil::FindGateAddress();
    }
    D::Error("isConnectOtherServer is on, but no developer server is selected");
    return std::nullopt;
}

void ShowDeveloperLogin(Callback<const std::string&> whenTyped) {
    const auto box = std::make_shared<UI::UIMsgBoxInitData>();
    box->Typ = UI::EMsgBoxType::two_nc;
    box->colorGroup = UI::ButtonColorGroup::GreenBlue;
    // The panel must pass a `std::string` in the `std::any`; with another type, `any_cast` throws.
    // The lambda holds its own copy of `whenTyped`, because it runs after this function has
    // returned.
    box->Btn1data = UI::MsgBoxBtnParam{
        .func = [whenTyped](const std::any& identity) { whenTyped(std::any_cast<const std::string&>(identity)); }};
    // Reopens a panel that is still open, because `GSDemoLogout` may have hidden its blurred background.
    UI::WndMgr::Hide<UI::UILoginDeveloper>();
    UI::WndMgr::Show<UI::UILoginDeveloper>(box);
}

Task RequestEntranceAgain() {
    // The hint is a local of the coroutine, so it exists until the request has finished.
    const WaitHint hint(LocalizationMgr::Get("LC_MENU_wait_servers"));
    co_await Qelt::Entrance::EntranceReq();
}

void QueueProviderLogin(CharacterData& character) {
    const SDKLoginType provider = LoginAuthType::GetSDKLoginType(character.logintype);
    if (provider == SDKLoginType::Unknown) {
        D::Error("Failed to find SDKLoginType, error code: {0}", provider);
        // If the player retries, log in anonymously.
        character.logintype = LoginAuthType::Anonymous;
        return LoginFailure::OfferRetry("");
    }
    GSSwitchMgr::AddStage(std::make_shared<GSDemoSDK>(provider));
    LoginMgr::I().loginData.logintype = character.logintype;
}

}  // namespace

void HLDemoGateway::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    if (!args.Get<bool>(0)) return LoginFailure::OfferRetry(args.Get<SocketError>(1));

    const CharacterPtr last = LoginMgr::I().GetLastCharacter();
    if (last && last->logintype != LoginAuthType::Anonymous) return QueueProviderLogin(*last);
    // Falls back to the device's identifier if the third argument has another type or is an empty
    // string.
    const bool hasIdentity = args.Holds<std::string>(2) && !args.Get<std::string>(2).empty();
    GSDemoAuth::QueueAnonymous(hasIdentity ? args.Get<std::string>(2) : PlatformInfo::I().GetUDID());
}

Task GSDemoGateway::Prepare() {
    // Read the old result before the reset below. On the first run `result_` has no value, so this
    // is false and the entrance request is skipped.
    const bool failedBefore = result_ && !IsSuccess();
    result_.reset();
    // End the previous game, because this login may be for another character.
    Game::GamePlay::TearDown();
    ShowLoadingScreen();
    BILog::UserFte("loading_0", "event");
    if (failedBefore && Qelt::Entrance::HasAddress()) co_await RequestEntranceAgain();
    // The stage can be aborted during the request above. It must not open a connection then.
    if (!Prepared()) DoConnectGate();
    co_await GSBase::Prepare();
}

void GSDemoGateway::DoConnectGate() {
    GameServer::Disconnect();
    // Start this before the address is checked. `ConnectGateCallBack` ignores every result while
    // `connecting_` is empty, so the direct call below would otherwise do nothing.
    connecting_.emplace(LocalizationMgr::Get("LC_MENU_wait_gateway"));
    const auto gate = MainConfig::I->isConnectOtherServer ? FindDeveloperServer() : GSStateUtil::FindGateAddress();
    if (!gate) return ConnectGateCallBack(SocketError::NotConnected);
    MessageMgr::ConnectGate(gate->host, gate->port, Bind(this, &GSDemoGateway::ConnectGateCallBack));
}

void GSDemoGateway::Update() {
    if (!connecting_) return;
    const bool timedOut = connecting_->HasTimedOut();
    if (!timedOut && !GameServer::HasConnectFailed()) return;
    D::Error(timedOut ? "The gateway does not answer" : "The gateway cannot be reached");
    // Goes through the callback, which empties `connecting_`. The failure is therefore reported
    // once, and a later result from the network is ignored.
    ConnectGateCallBack(SocketError::NotConnected);
}

void GSDemoGateway::ConnectGateCallBack(SocketError code) {
    if (!connecting_) return;
    connecting_.reset();
    // An abort has already ended the preparation, so the result is dropped without an event.
    if (Prepared()) return;
    LoginLog::ConnectResult(code);
    // Store the result before the event: `FireGatewayLogin` calls `value()`, which throws if there
    // is none.
    result_ = code;
    SetPrepared(true);
    if (MainConfig::I->developerModel) {
        ShowDeveloperLogin(&OnDeveloperLogin);
    } else {
        FireGatewayLogin(PlatformInfo::I().GetUDID());
    }
}

// The panel stays open when the login restarts, and can outlive the stage that opened it. Therefore this function is
// static and finds the current stage.
void GSDemoGateway::OnDeveloperLogin(const std::string& identity) {
    auto* stage = dynamic_cast<GSDemoGateway*>(GSSwitchMgr::CurrentState());
    // The cast gives null if another kind of stage is current. `result_` is empty while a new
    // connection is being opened, so an identity typed in that time is ignored.
    if (stage && stage->result_) stage->FireGatewayLogin(identity);
}

void GSDemoGateway::FireGatewayLogin(const std::string& identity) {
    EventMgr::FireEvent(TEventType::GatewayLogin, {IsSuccess(), result_.value(), identity});
}
