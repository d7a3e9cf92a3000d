/*
 * Marks a character for login or creation and stores it through `LoginMgr`, and only then
 * continues the waiting login or restarts.
 */
#include "app/account/RoleChoice.h"

#include "app/boot/Main.h"
#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoLogin.h"

void RoleChoice::LogIn(CharacterPtr character) {
    // A player id of 0 means that no existing character was chosen, so the action becomes
    // `CreatRole`.
    const bool exists = character->playerid != 0;
    character->action = exists ? CharacterAction::LoginRole : CharacterAction::CreatRole;
    LoginMgr::I().SetCharacterOrder(character, 0);
    LoginMgr::I().SaveAccounts();
    if (IsAtStartUp())
        GSDemoLogin::Queue(character);
    else
        Main::ReStart();
}

void RoleChoice::CreateOn(const cspb::Server& server) {
    LogIn(std::make_shared<CharacterData>(CharacterData{
        .logintype = LoginMgr::I().loginData.logintype, .serverid = server.serverID, .servername = server.name}));
}

bool RoleChoice::IsAtStartUp() { return LoginMgr::IS_START_GAME_LOGIN && LoginMgr::I().NowAuthAck(); }
