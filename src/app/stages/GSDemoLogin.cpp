/*
 * Logs a character in or creates one, and then loads the player's data. `Prepare` registers the
 * listeners and sends one request, chosen from the cached entry and the authentication answer.
 * `OnLoginAck` checks the answer, sets up the player and requests the player info, so the two
 * waits follow each other. The stage reports through `CharacterLogin` events, and `HLDemoLogin`
 * queues `GSDemoFTE` only when the player info arrives after a successful login.
 */
#include "app/stages/GSDemoLogin.h"

#include <algorithm>

#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/SDK.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "app/stages/LoginLog.h"
#include "core/log/D.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameTime.h"
#include "net/link/MessageMgr.h"

using Logic::LPlayer;
using Qelt::D;

namespace {

constexpr const char* kLoginListener = "Login";

/// True if the cached entry has a server, but no character. The login must then find or create the character.
bool HasServerOnly(const CharacterData& entry) {
    // An entry with the action `LoginServer` and server 12 gives true. With server 0 the result is
    // false, and `DoLogin` uses the entry's own name and identifiers.
    const bool asksForServer =
        entry.action == CharacterAction::CreatRole || entry.action == CharacterAction::LoginServer;
    return asksForServer && entry.serverid > 0;
}

/// Offers a new login after two kinds of error. If the server refused the token, the new login gets a new token. If the
/// server may have created the character before the error, the new login gets the new list of characters. After other
/// errors, offers to repeat the request.
void OfferRetryOrNewLogin(cspb::ErrCode code) {
    const bool mayHaveCreated = code == cspb::ErrCodeServerData || code == cspb::ErrCodeDuplicateCreatePlayer;
    if (LoginFailure::MayNeedNewToken(code) || mayHaveCreated) {
        LoginFailure::OfferNewLogin(LoginFailure::Text(code));
    } else {
        LoginFailure::OfferRetry(code);
    }
}

}  // namespace

void HLDemoLogin::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    if (type == TEventType::PlayerInfoReceived) {
        // Player info that arrives before a successful login, or after a failed one, does not
        // start the game.
        if (loggedIn_) GSSwitchMgr::AddStage(std::make_shared<GSDemoFTE>());
        return;
    }
    // `OnPlayerInfoAck` can report a failure after a success. This then becomes false again, so
    // that a following `PlayerInfoReceived` is ignored.
    loggedIn_ = args.Get<bool>(0);
    if (!loggedIn_) return OfferRetryOrNewLogin(args.Get<cspb::ErrCode>(1));
    LoginMgr::I().Login(args.Get<cspb::LoginAck>(2));
}

// Turns a success without complete player data into `ErrCodeServerData`. `OnLoginSuccess`
// therefore runs only with complete data, and the handler offers a new login instead of a repeated
// request.
cspb::ErrCode GSDemoLogin::OutcomeOf(const cspb::LoginAck& ack) {
    if (ack.errCode != cspb::ErrCodeSuccess || LPlayer::IsComplete(ack.playerInfo)) return ack.errCode;
    D::Error("LoginAck lacks its playerInfo, unifyInfo or head");
    return cspb::ErrCodeServerData;
}

// `character` may be null, and `DoLogin` then creates one on the recommended server. The
// authentication answer must already be stored, because `NowAuthAck` is dereferenced.
void GSDemoLogin::Queue(const CharacterPtr& character) {
    LoginMgr::I().ChooseCharacter(character);
    GSSwitchMgr::AddStage(std::make_shared<GSDemoLogin>(Vt6DemoAutoLoginData{character, *LoginMgr::I().NowAuthAck()}));
}

Task GSDemoLogin::Prepare() {
    // Register all three listeners before `DoLogin` sends the request, so that no answer arrives
    // without a listener.
    MessageMgr::RegisterMsg<cspb::LoginAck>(kLoginListener, Bind(this, &GSDemoLogin::OnLoginAck));
    MessageMgr::RegisterMsg<cspb::AccountAck>(kLoginListener, Bind(this, &GSDemoLogin::OnAccountAck));
    MessageMgr::RegisterMsg<cspb::PlayerInfoAck>(kLoginListener, Bind(this, &GSDemoLogin::OnPlayerInfoAck));
    DoLogin();
    return GSBase::Prepare();
}

Task GSDemoLogin::Exit() {
    loginAck_.reset();
    MessageMgr::UnregisterMsg<cspb::LoginAck>(kLoginListener);
    MessageMgr::UnregisterMsg<cspb::AccountAck>(kLoginListener);
    MessageMgr::UnregisterMsg<cspb::PlayerInfoAck>(kLoginListener);
    return GSBase::Exit();
}

void GSDemoLogin::Update() {
    // At most one of the two waits is open: `playerAnswer_` starts only after `loginAnswer_` has
    // accepted its answer.
    if (!loginAnswer_.HasFailed() && !playerAnswer_.HasFailed()) return;
    SetPrepared(true);
    if (!IsInCharge()) return;
    // Player info that arrives while the message box is open must not start the game.
    StopListening();
    LoginFailure::OfferRestart();
}

void GSDemoLogin::DoLogin() {
    LoginMgr::IS_START_GAME_LOGIN = false;
    const CharacterPtr& entry = loginData_.characterData;
    // Three cases: no entry creates a character, an entry with a character logs in with it, and an
    // entry with only a server first looks for an existing character there.
    if (!entry) return Create(loginData_.authAck.recommandServer);
    if (!HasServerOnly(*entry)) return LogIn(entry->username, entry->serverid, entry->playerid);

    const cspb::Character* existing = FindExisting(*entry);
    if (!existing) return Create(entry->serverid);
    LogIn(existing->meta.ValueOrDefault().name, existing->serverID, existing->playerID);
}

const cspb::Character* GSDemoLogin::FindExisting(const CharacterData& entry) const {
    // The server may already have created the character, in a login that was interrupted.
    const std::vector<cspb::Character>& characters = loginData_.authAck.characters;
    // `LoginServer` takes the first character of the list, whatever its server. With characters on
    // servers 3 and 7 and an entry for server 7, it gives the one on 3, while `CreatRole` gives
    // the one on 7. An empty list gives null in both cases. The pointer refers to `loginData_` and
    // must not outlive it.
    const auto found = entry.action == CharacterAction::LoginServer
                           ? characters.begin()
                           : std::ranges::find(characters, entry.serverid, &cspb::Character::serverID);
    return found == characters.end() ? nullptr : &*found;
}

void GSDemoLogin::Create(int32_t serverId) {
    const cspb::AuthAck& auth = loginData_.authAck;
    D::Warning("Create a role {0}, accountID:{1} serverID:{2} serverName:{3}",
               loginData_.characterData ? "inside the game" : "at the first login", auth.accountID, serverId,
               LoginMgr::I().ServerName(serverId));
    SendToChosenServer(CreateCharacterCreateReq(auth.accessToken, LoginMgr::GetFirstName(), auth.accountID, serverId));
}

cspb::CharacterCreateReq GSDemoLogin::CreateCharacterCreateReq(const std::string& token, const std::string& roleName,
                                                               int64_t accountId, int32_t serverId) {
    // Besides building the request, this records the name and the server. `SendToChosenServer`
    // reads `lastServerId_`, so it must be set first, as in `LogIn`.
    LoginMgr::I().loginData.username = roleName;
    lastServerId_ = serverId;
    return {.accessToken = token,
            .name = roleName,
            .accountID = accountId,
            .serverID = serverId,
            .cInfo = LoginMgr::GenerateClientInfo()};
}

void GSDemoLogin::LogIn(const std::string& name, int32_t serverId, int64_t playerId) {
    D::Warning("Login with an existing role, playerID:{0} serverID:{1} serverName:{2}", playerId, serverId,
               LoginMgr::I().ServerName(serverId));
    LoginMgr::I().loginData.username = name;
    lastServerId_ = serverId;
    SendToChosenServer(cspb::CharacterLoginReq{.accessToken = loginData_.authAck.accessToken,
                                               .name = name,
                                               .accountID = loginData_.authAck.accountID,
                                               .serverID = serverId,
                                               .cInfo = LoginMgr::GenerateClientInfo(),
                                               .playerID = playerId});
}

void GSDemoLogin::SendToChosenServer(ProtoBuf::MessageView request) {
    // Checks the server before anything is stored or sent, so that `loginData.serverid` never
    // receives an unknown server here.
    if (!LoginMgr::I().FindServerById(lastServerId_)) return RefuseUnknownServer();
    LoginMgr::I().loginData.serverid = lastServerId_;
    loginAnswer_.Start(std::string(request.Type().name));
    MessageMgr::Send(request);
}

void GSDemoLogin::RefuseUnknownServer() {
    D::Error("登录服务器不存在 serverID：{0}", lastServerId_);
    // Remove the cached entry. Otherwise every new login would use the entry and fail here again.
    if (const CharacterPtr& entry = loginData_.characterData; entry && HasServerOnly(*entry)) {
        LoginMgr::I().DeleteCacheByAction(entry->action);
        LoginMgr::I().SaveAccounts();
    }
    // No request was sent and `loginAnswer_` was not started, so `Update` will not end the
    // preparation. It must end here.
    SetPrepared(true);
    LoginFailure::OfferNewLogin(
        Format("{0}: serverID:{1}.", LoginFailure::Text(cspb::ErrCodeServerNotFound), lastServerId_));
}

void GSDemoLogin::OnLoginAck(const cspb::LoginAck& ack) {
    LoginLog::LoginAck(ack.errCode);
    if (!loginAnswer_.Accept()) return;
    SetPrepared(true);
    if (!IsInCharge()) return;

    // Store the answer before the check: `Fail` and `GameControlInit` both call
    // `loginAck_.value()`, which throws if it is empty.
    loginAck_ = ack;
    const cspb::ErrCode outcome = OutcomeOf(ack);
    if (outcome != cspb::ErrCodeSuccess) return Fail(outcome);
    LoginMgr::I().SaveLastLoginServerId(lastServerId_);
    LoginMgr::I().loginData.playerid = ack.playerID;
    // Starts before `GameNetDatInit` sends the request, so that the answer finds an open wait.
    playerAnswer_.Start("PlayerInfoReq");
    EventMgr::FireEvent(TEventType::CharacterLogin, {true, outcome, ack});
    OnLoginSuccess();
}

// Needs a stored `loginAck_`. This also holds for the call in `OnPlayerInfoAck`, because
// `playerAnswer_` starts after the answer is stored.
void GSDemoLogin::Fail(cspb::ErrCode code) {
    LoginLog::LoginFailure(code);
    EventMgr::FireEvent(TEventType::CharacterLogin, {false, code, loginAck_.value()});
}

void GSDemoLogin::OnLoginSuccess() {
    EventMgr::FireEvent(TEventType::LoginSucceed);
    // Keep this order: the player is set up from the answer before its info is requested, and
    // before its `PlayerID` goes to the SDK below.
    GameControlInit();
    GameNetDatInit();
    CacheCharacter();
    SDK::I().AddSessionCallbackParameter(PlatformInfo::I().GetUDID(), std::to_string(LPlayer::I().PlayerID));
    SDK::I().TraceLogin();
}

void GSDemoLogin::GameControlInit() {
    LPlayer::I().Init(loginAck_.value());
    Game::Data::GameData::I().ServerData().Init();
}

void GSDemoLogin::GameNetDatInit() {
    MessageMgr::Send(cspb::PlayerInfoReq{});
    GameTime::SyncServerTime();
}

void GSDemoLogin::CacheCharacter() {
    // A reference, so a new entry also stays in `loginData_`. An entry whose action is `None` is
    // saved as it is.
    CharacterPtr& character = loginData_.characterData;
    if (!character) {
        // Uses `loginData`, so the name, the server and the player identifier must be stored there
        // before.
        character = LoginMgr::I().CreatCharacterByLoginData();
    } else if (character->action != CharacterAction::None) {
        LoginMgr::I().PerfectCharacterInfo(*character);
    }
    LoginMgr::I().SaveCacheCharacter(character);
}

void GSDemoLogin::OnPlayerInfoAck(const cspb::PlayerInfoAck& ack) {
    // `Accept` must come first, because it also ends the wait for complete info. In the other
    // order, a good answer would leave the wait open until it timed out.
    if (playerAnswer_.Accept() && !LPlayer::IsComplete(ack.info)) Fail(cspb::ErrCodeServerData);
}

void GSDemoLogin::OnAccountAck(const cspb::AccountAck& ack) {
    D::Warning("OnAccountAck:{0}", ack.errCode);
    // Without `accountInfo`, the stored account stays unchanged. The error code is only logged.
    if (!ack.accountInfo) return D::Warning("AccountAck lacks its accountInfo and is ignored");
    LoginMgr::I().SetAccountInfo(*ack.accountInfo);
}
