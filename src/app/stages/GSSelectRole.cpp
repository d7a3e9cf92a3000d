#include "app/stages/GSSelectRole.h"

#include <algorithm>

#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoLogin.h"
#include "app/stages/LoginFailure.h"
#include "core/log/D.h"
#include "ui/panels/WndMgr.h"

using Qelt::D;

namespace {

/// The choice is saved first, so that it still holds if the login is cut short.
void LogInAsFirst(const CharacterPtr& character) {
    LoginMgr::I().SetCharacterOrder(character, 0);
    LoginMgr::I().SaveAccounts();
    GSDemoLogin::Queue(character);
}

}  // namespace

Task GSSelectRole::Prepare() {
    if (IsInCharge()) Select();
    SetPrepared(true);
    return GSBase::Prepare();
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

void GSSelectRole::DoLoginRole(CharacterPtr character) {
    const bool exists = character->playerid != 0;
    character->action = exists ? CharacterAction::LoginRole : CharacterAction::CreatRole;
    LogInAsFirst(character);
}

void GSSelectRole::DoSwitchServer() {
    const std::vector<cspb::Server> servers = LoginMgr::I().GetSeverList(true);
    if (servers.empty()) {
        D::Error("The authentication answer offers no server");
        return LoginFailure::OfferNewLogin(LoginFailure::Text(cspb::ErrCodeServerNotFound));
    }
    const cspb::Server* usual = LoginMgr::I().FindServerById(ServerConfig);
    const cspb::Server& server = usual ? *usual : servers.front();
    LogInAsFirst(std::make_shared<CharacterData>(CharacterData{.logintype = LoginMgr::I().loginData.logintype,
                                                               .serverid = server.serverID,
                                                               .servername = server.name,
                                                               .action = CharacterAction::CreatRole}));
    D::Error("Closing the server switch panel");
    UI::WndMgr::Hide("UIServerSwitch");
    UI::WndMgr::Hide("UIRoleSwitch");
}
