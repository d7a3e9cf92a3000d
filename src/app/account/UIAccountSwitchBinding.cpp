/*
 * Runs one panel for two tasks, chosen by `IsBinding` in its data: linking a further provider to
 * the account, or logging in with another one. To link, a tap logs in at the provider, then
 * `RequestBinding` queues the type in `now_dinding` and sends the request. `OnBindingAck` takes
 * the types out again, relying on the answers to arrive in the order of the requests. A switch or
 * a local login instead changes the stored accounts and restarts.
 */
#include "app/account/UIAccountSwitchBinding.h"

#include <algorithm>

#include "app/boot/Main.h"
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/SDK.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/ui/graphics/Image.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "ui/notices/FloatTips.h"
#include "ui/panels/WndMgr.h"

namespace UI {
namespace {

const std::string kBindingGroup = "Animation/Main/Cont1";
const std::string kSwitchGroup = "Animation/Main/Cont2";
const std::string kLocalLogin = kSwitchGroup + "/LoginMain/local";
constexpr Color kBoundIcon = {0.5f, 0.5f, 0.5f, 1};

void ReportFailedBinding(const std::string& text) {
    FloatTips::I().FloatMsg(text);
    Qelt::D::Error(text);
}

}  // namespace

void UIAccountSwitchBinding::OnInit() {
    MessageMgr::RegisterMsg<cspb::AccountLinkAck>("Login", Bind(this, &UIAccountSwitchBinding::OnBindingAck));
}

void UIAccountSwitchBinding::OnLoad() {
    AddClick("Animation/TitlPanel/UIBoxH/BtnClose", [] { WndMgr::Hide<UIAccountSwitchBinding>(); });
    SetTap(*GetChild(kLocalLogin), OnLocalLogin);
    // Answers are matched to requests only by their order, so an entry left over from an earlier
    // link would be paired with the wrong answer.
    GameServer::LinkOpened().Add(Bind(this, &UIAccountSwitchBinding::ClearRequests));
}

// Can be called repeatedly, as after a successful binding. Before the panel is loaded it does
// nothing, since it needs the child objects. Without data, both groups stay hidden.
void UIAccountSwitchBinding::RefreshUI() {
    if (!IsLoaded()) return;
    const auto data = DataAs<AccountUIData>();
    ShowChild(kBindingGroup, data && data->IsBinding);
    ShowChild(kSwitchGroup, data && !data->IsBinding);
    if (!data) return Qelt::D::Error("UIAccountSwitchBinding was opened without an AccountUIData");

    SetTitle(data->IsBinding ? "LC_MENU_acc_bind_acc" : "LC_MENU_acc_switch");
    // The template needs a child with the name of each type, both in the binding group and in the
    // switch group.
    for (const std::string type : LoginMgr::NowOpenSDK) {
        if (data->IsBinding)
            OfferBinding(type);
        else
            SetTap(*GetChild(kSwitchGroup + "/LoginMain/" + type), [type] { OnSwitchClick(type); });
    }
    // The local login is offered only when switching, and only if the current login is not already
    // anonymous.
    const bool offersLocal = !data->IsBinding && LoginMgr::I().loginData.logintype != LoginAuthType::Anonymous;
    ShowChild(kLocalLogin, offersLocal);
    // Removes the space of the hidden button. `ShortenCard` starts from the full height each time,
    // so refreshes do not add up: a card of 600 with a button of 80 stays at 520.
    ShortenCard(offersLocal ? 0 : GetComponent<UiRect>(kLocalLogin)->Size().y);
}

void UIAccountSwitchBinding::OfferBinding(const std::string& type) {
    SceneObject& item = *GetChild(kBindingGroup + "/LoginMain/" + type);
    const bool isBound = std::ranges::count(LoginMgr::Account_BindingTypes, type) > 0;
    item.Find("Icon")->GetComponent<Image>()->SetColor(isBound ? kBoundIcon : Color::White());
    SetLabel(item, "Text", Qelt::Localization::LocalizationMgr::Get("LC_MENU_acc_bound"));
    item.Find("Text")->SetActive(isBound);
    item.Find("Bound")->SetActive(isBound);
    const Callback<> bind = [panel = Ref(this), type] { panel->OnBindingClick(type); };
    // For a bound type, the empty callback also removes the tap handler that an earlier refresh
    // may have set.
    SetTap(item, isBound ? nullptr : bind);
}

void UIAccountSwitchBinding::OnBindingClick(const std::string& type) {
    const SDKLoginType provider = LoginAuthType::GetSDKLoginType(type);
    if (provider == SDKLoginType::Unknown) return;
    SDK::I().Login(provider, [panel = Ref(this), type](bool ok, const SDKLoginUserInfo& user, const std::any&) {
        if (!ok) return ReportFailedBinding("Binding fail From 3rdSDK");
        panel->RequestBinding(type, user);
    });
}

void UIAccountSwitchBinding::RequestBinding(const std::string& type, const SDKLoginUserInfo& user) {
    // Queued before sending, so that the entry exists when the answer arrives.
    now_dinding.push_back(type);
    MessageMgr::Send(cspb::AccountLinkReq{.accessToken = PlatformInfo::I().accessToken,
                                          .toUserType = type,
                                          .toUserName = user.UserId,
                                          .toPassword = user.Token},
                     CheckConn::No);
}

void UIAccountSwitchBinding::OnBindingAck(const cspb::AccountLinkAck& ack) {
    if (now_dinding.empty()) return Qelt::D::Warning("Ignored an AccountLinkAck without a request");
    const std::string type = std::move(now_dinding.front());
    // Removed before the error check, because a failed request has used up its answer too. If "a"
    // and "b" are pending and "a" fails, the next success must be recorded for "b".
    now_dinding.pop_front();
    if (ack.errCode != cspb::ErrCodeSuccess) return ReportFailedBinding(Format("Binding fail:{0}", ack.errCode));

    FloatTips::I().FloatMsg("Binding Success!!!");
    LoginMgr::I().SaveLoginTypeRole(Logic::LPlayer::I().PlayerID, type);
    RefreshUI();
}

void UIAccountSwitchBinding::OnSwitchClick(const std::string& type) {
    // The restart waits for the logout to report back, but its result is ignored, so a failed
    // logout does not stop the switch. The request is saved first, so that the login after the
    // restart can find it.
    SDK::I().Logout(LoginAuthType::GetSDKLoginType(type), [type](bool /*loggedOut*/) {
        const CharacterData request{.logintype = type, .action = CharacterAction::SDKLogin};
        LoginMgr::I().SetCharacterOrder(std::make_shared<CharacterData>(request), 0);
        LoginMgr::I().SaveAccounts();
        Main::ReStart();
    });
}

// Unlike `OnSwitchClick`, stores no login request: it only clears the cached accounts before the
// restart.
void UIAccountSwitchBinding::OnLocalLogin() {
    LoginMgr::I().ClearCacheAccounts();
    Main::ReStart();
}

}  // namespace UI
