/*
 * Keeps the accounts, characters and tokens of the test server in memory and, once `KeepIn` has
 * named a file, writes them all to it after each change. A client gets a token from `Authenticate`
 * or `RefreshToken`, and `Create`, `LogIn` and `Link` check it. Public methods lock the mutex and
 * call one another, so it has to be recursive. `Find`, `IsValid` and `Save` take no lock and rely
 * on the caller's.
 */
#include "tests/support/game_server/AccountBook.h"

#include <algorithm>

#include "base/Digest.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "core/toolbox/CommonTime.h"
#include "engine/storage/Files.h"

namespace {

using Qelt::Common::GetUtcTimestamp;

constexpr int64_t kFirstAccountID = 1001;
constexpr int64_t kFirstPlayerID = 2001;

/// Characters never gain levels here. Different levels only make the list of characters more realistic.
int32_t LevelOf(int64_t playerID) { return static_cast<int32_t>((playerID - kFirstPlayerID) * 7 % 60) + 1; }

}  // namespace

void AccountBook::Player::Describe(Fields& fields) {
    fields.Field("id", &Player::id);
    fields.Field("accountID", &Player::accountID);
    fields.Field("serverID", &Player::serverID);
    fields.Field("name", &Player::name);
    fields.Field("level", &Player::level);
    fields.Field("lastLogin", &Player::lastLogin);
    fields.Field("record", &Player::record);
}

void AccountBook::Token::Describe(Fields& fields) {
    fields.Field("accountID", &Token::accountID);
    fields.Field("expireTs", &Token::expireTs);
}

void AccountBook::Contents::Describe(Fields& fields) {
    fields.Field("accounts", &Contents::accounts);
    fields.Field("players", &Contents::players);
    fields.Field("tokens", &Contents::tokens);
}

AccountBook& AccountBook::I() {
    static Immortal<AccountBook> instance;
    return *instance;
}

Status AccountBook::KeepIn(const std::filesystem::path& file) {
    const std::lock_guard lock(mutex_);
    // Loaded contents replace those in memory. If reading, parsing or converting fails, the
    // contents and the file in use stay as they were. If the file does not exist yet, the next
    // `Save` writes it.
    if (Files::Exists(file)) {
        const Result<std::string> text = Files::ReadText(file);
        const Result<Json> json = text ? Json::Parse(*text) : Failure{text.Error()};
        const Result<Contents> contents = json ? FromJson<Contents>(*json) : Failure{json.Error()};
        if (!contents) return Failure{file.string() + ": " + contents.Error()};
        contents_ = *contents;
    }
    file_ = file;
    return {};
}

void AccountBook::Save() const {
    // Without a file the data lives only in memory. A failed write is just logged, so callers
    // still report success.
    if (file_.empty()) return;
    const Status written = Files::Write(file_, AsBytes(ToJson(contents_).ToString()), Files::Readers::OwnerOnly);
    if (!written) Log::Error(written.Error());
}

void AccountBook::SetTokenLifetime(int64_t seconds) {
    const std::lock_guard lock(mutex_);
    // Applies to tokens issued from now on; earlier ones keep their `expireTs`.
    tokenSeconds_ = seconds;
}

void AccountBook::SetServers(std::vector<cspb::Server> servers) {
    const std::lock_guard lock(mutex_);
    servers_ = std::move(servers);
}

cspb::AuthAck AccountBook::Authenticate(const cspb::AuthReq& request) {
    const std::lock_guard lock(mutex_);
    // Also creates the account of a new user, so the account id is known before the characters are
    // collected.
    const cspb::UpdateTokenAck token = RefreshToken({.userType = request.userType, .userName = request.userName});
    cspb::AuthAck ack{.accessToken = token.accessToken,
                      .accountID = token.accountID,
                      .servers = servers_,
                      .recommandServer = servers_.empty() ? 0 : servers_.front().serverID,
                      .type = request.userType,
                      .expireTs = token.expireTs};
    for (const Player& player : contents_.players) {
        if (player.accountID != ack.accountID) continue;
        const cspb::CharacterMeta meta{
            .name = player.name, .cityLvl = player.level, .head = cspb::UnifyPlayerHead{.name = player.name}};
        ack.characters.push_back(
            {.serverID = player.serverID, .playerID = player.id, .lastLogin = player.lastLogin, .meta = meta});
    }
    return ack;
}

cspb::UpdateTokenAck AccountBook::RefreshToken(const cspb::UpdateTokenReq& request) {
    const std::lock_guard lock(mutex_);
    // Counts logins, not accounts: if the first user, 1001, links a second login, the next new
    // user gets 1003. Logins are never removed, so the number only grows.
    const int64_t nextID = kFirstAccountID + std::ssize(contents_.accounts);
    const int64_t now = GetUtcTimestamp() / 1000;
    // `emplace` leaves a known login as it is, so a returning user keeps the account and `nextID`
    // goes unused.
    const cspb::UpdateTokenAck ack{
        .accessToken = Strings::ToHex(SecureRandomBytes(16)),
        .accountID = contents_.accounts.emplace(request.userType + ":" + request.userName, nextID).first->second,
        .expireTs = now + tokenSeconds_};
    // Only expired tokens go; other tokens of the same account stay valid beside the new one.
    std::erase_if(contents_.tokens, [&](const auto& entry) { return entry.second.expireTs < now; });
    contents_.tokens[ack.accessToken] = {ack.accountID, ack.expireTs};
    Save();
    return ack;
}

bool AccountBook::IsValid(const std::string& token, int64_t accountID) const {
    const auto found = contents_.tokens.find(token);
    // The last second still counts: a token issued at second 10000 with a lifetime of 3600 is
    // valid up to and including 13600.
    return found != contents_.tokens.end() && found->second.accountID == accountID &&
           found->second.expireTs >= GetUtcTimestamp() / 1000;
}

cspb::LoginAck AccountBook::Create(const cspb::CharacterCreateReq& request) {
    const std::lock_guard lock(mutex_);
    if (!IsValid(request.accessToken, request.accountID)) return {.errCode = cspb::ErrCodePfAuthFailed};
    if (std::ranges::count(servers_, request.serverID, &cspb::Server::serverID) == 0) {
        return {.errCode = cspb::ErrCodeServerNotFound};
    }
    // Characters are never removed, so the size gives the next id: 2001, 2002 and so on.
    const int64_t playerID = kFirstPlayerID + std::ssize(contents_.players);
    // Can move the vector's elements, so no pointer from `Find` may be held across it.
    contents_.players.push_back({.id = playerID,
                                 .accountID = request.accountID,
                                 .serverID = request.serverID,
                                 .name = request.name,
                                 .level = LevelOf(playerID)});
    // Sets the first `lastLogin` and also saves the new character, which has not been written
    // until then.
    return LogIn({.accessToken = request.accessToken, .playerID = playerID});
}

cspb::LoginAck AccountBook::LogIn(const cspb::CharacterLoginReq& request) {
    const std::lock_guard lock(mutex_);
    Player* player = Find(request.playerID);
    // The token has to belong to the character's account. An unknown character gives the same
    // error as a bad token.
    if (!player || !IsValid(request.accessToken, player->accountID)) return {.errCode = cspb::ErrCodePfAuthFailed};
    player->lastLogin = GetUtcTimestamp();
    Save();
    return {.playerID = player->id, .playerInfo = InfoOf(player->id)};
}

cspb::AccountLinkAck AccountBook::Link(const cspb::AccountLinkReq& request) {
    const std::lock_guard lock(mutex_);
    const auto token = contents_.tokens.find(request.accessToken);
    // The request names no account, so the token's own is passed, and in effect only the expiry is
    // tested.
    if (token == contents_.tokens.end() || !IsValid(token->first, token->second.accountID)) {
        return {.errCode = cspb::ErrCodePfAuthFailed};
    }
    const int64_t accountID = token->second.accountID;
    // An existing login is returned unchanged: linking it to the same account again succeeds, and
    // one of another account is refused below.
    const auto login = contents_.accounts.emplace(request.toUserType + ":" + request.toUserName, accountID).first;
    if (login->second != accountID) return {.errCode = cspb::ErrCodeEntityIsNotBelongToYou};
    Save();
    return {};
}

ProtoBuf::Opt<cspb::AccountInfo> AccountBook::AccountOf(int64_t playerID) {
    const std::lock_guard lock(mutex_);
    const Player* player = Find(playerID);
    if (!player) return {};
    cspb::AccountInfo info{.accountID = player->accountID};
    for (const auto& [login, accountID] : contents_.accounts) {
        if (accountID != player->accountID) continue;
        // Splits at the first colon, so a user name may contain colons but a user type may not.
        const size_t colon = login.find(':');
        info.accounts.push_back({.userType = login.substr(0, colon), .userName = login.substr(colon + 1)});
    }
    return info;
}

ProtoBuf::Opt<cspb::PlayerInfo> AccountBook::InfoOf(int64_t playerID) {
    const std::lock_guard lock(mutex_);
    const Player* player = Find(playerID);
    if (!player) return {};
    const cspb::UnifyPlayerHead head{.name = player->name};
    return cspb::PlayerInfo{
        .unifyInfo = cspb::UnifyPlayerInfo{.ID = playerID, .head = head, .level = 1, .cityLevel = player->level}};
}

std::string AccountBook::RecordOf(int64_t playerID) {
    const std::lock_guard lock(mutex_);
    const Player* player = Find(playerID);
    // An unknown player and one without a record both give an empty text.
    return player ? player->record : "";
}

void AccountBook::SetRecord(int64_t playerID, const std::string& record) {
    const std::lock_guard lock(mutex_);
    if (Player* player = Find(playerID)) player->record = record;
    Save();
}

AccountBook::Player* AccountBook::Find(int64_t playerID) {
    const auto found = std::ranges::find(contents_.players, playerID, &Player::id);
    return found == contents_.players.end() ? nullptr : &*found;
}
