/*
 * Picks the character either at once or after the role panel has closed, and leaves the login or
 * creation to `RoleChoice`. `Prepare` decides which way applies, `Update` polls for the closed
 * panel, and both end in `Select`, which prefers a cached character on the default server.
 */
#include "app/stages/GSSelectRole.h"

#include <algorithm>

#include "app/account/RoleChoice.h"
#include "app/account/UIRoleSwitch.h"
#include "app/account/UISeverSwitch.h"
#include "app/login/LoginMgr.h"
#include "app/stages/LoginFailure.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "ui/panels/WndMgr.h"

using Qelt::D;

Task GSSelectRole::Prepare() {
    awaitsDeveloper_ = IsInCharge() && MainConfig::I->developerModel;
    if (awaitsDeveloper_)
        UI::WndMgr::Show<UI::UIRoleSwitch>();
    else if (IsInCharge())
        Select();
    SetPrepared(true);
    return GSBase::Prepare();
}

void GSSelectRole::Update() {
    if (!awaitsDeveloper_ || UI::WndMgr::Get<UI::UIRoleSwitch>()) return;
    awaitsDeveloper_ = false;
    // A stage queued from the panel makes `IsInCharge` false, so this chooses only if nothing is
    // queued yet.
    if (IsInCharge()) Select();
}

void GSSelectRole::Select() {
    const std::vector<CharacterPtr>& characters = LoginMgr::I().GetCacheAccounts();
    const auto found = std::ranges::find(characters, ServerConfig, &CharacterData::serverid);
    if (found == characters.end()) {
        DoSwitchServer();
    } else {
        DoLoginRole(*found);
    }
}

void GSSelectRole::DoLoginRole(CharacterPtr character) { RoleChoice::LogIn(std::move(character)); }

void GSSelectRole::DoSwitchServer() {
    const std::vector<cspb::Server> servers = LoginMgr::I().GetSeverList(true);
    if (servers.empty()) {
        D::Error("The authentication answer offers no server");
        return LoginFailure::OfferNewLogin(LoginFailure::Text(cspb::ErrCodeServerNotFound));
    }
    const cspb::Server* usual = LoginMgr::I().FindServerById(ServerConfig);
    // If the default server is 1 and the list holds 3 and 5 in this order, the character is
    // created on 3.
    RoleChoice::CreateOn(usual ? *usual : servers.front());
    D::Error("Closing the server switch panel");
    UI::WndMgr::Hide<UI::UISeverSwitch>();
    UI::WndMgr::Hide<UI::UIRoleSwitch>();
}
