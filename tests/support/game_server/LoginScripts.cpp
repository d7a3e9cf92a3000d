#include "tests/support/game_server/LoginScripts.h"

#include <algorithm>

#include "base/Digest.h"
#include "base/Strings.h"
#include "core/common/CommonTime.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/Login.h"
#include "tests/support/game_server/TestGameServer.h"

namespace {

using Qelt::Common::GetUtcTimestamp;

constexpr int64_t kAccountID = 1001;
constexpr int64_t kFirstPlayerID = 2001;
constexpr int32_t kServerID = 1;
constexpr int64_t kTokenSeconds = 3600;

class Account {
public:
    cspb::AuthAck Authenticate(const cspb::AuthReq& request) {
        return {.accessToken = IssueToken(),
                .characters = characters_,
                .accountID = kAccountID,
                .servers = {{.serverID = kServerID, .name = "Test", .playerNums = cspb::PlayerNumsNormal}},
                .recommandServer = kServerID,
                .type = request.userType,
                .expireTs = TokenExpiry()};
    }

    cspb::UpdateTokenAck RefreshToken() {
        return {.accessToken = IssueToken(), .accountID = kAccountID, .expireTs = TokenExpiry()};
    }

    cspb::LoginAck Create(GameSession& client, const cspb::CharacterCreateReq& request) {
        if (!Knows(request.accessToken)) return {.errCode = cspb::ErrCodePfAuthFailed};
        const int64_t playerID = kFirstPlayerID + std::ssize(characters_);
        const cspb::CharacterMeta meta{.name = request.name, .head = cspb::UnifyPlayerHead{.name = request.name}};
        characters_.push_back({.serverID = request.serverID, .playerID = playerID, .meta = meta});
        return LogIn(client, {.accessToken = request.accessToken, .playerID = playerID});
    }

    cspb::LoginAck LogIn(GameSession& client, const cspb::CharacterLoginReq& request) {
        cspb::Character* character = Find(request.playerID);
        if (!character || !Knows(request.accessToken)) return {.errCode = cspb::ErrCodePfAuthFailed};
        character->lastLogin = GetUtcTimestamp();
        client.playerID = character->playerID;
        return {.playerID = client.playerID, .playerInfo = InfoOf(client)};
    }

    ProtoBuf::Opt<cspb::PlayerInfo> InfoOf(const GameSession& client) {
        const cspb::Character* character = Find(client.playerID);
        if (!character) return {};
        return cspb::PlayerInfo{
            .unifyInfo = cspb::UnifyPlayerInfo{.ID = character->playerID, .head = character->meta->head, .level = 1}};
    }

private:
    static int64_t TokenExpiry() { return GetUtcTimestamp() / 1000 + kTokenSeconds; }
    std::string IssueToken() { return tokens_.emplace_back(Strings::ToHex(SecureRandomBytes(16))); }
    bool Knows(const std::string& token) const { return std::ranges::count(tokens_, token) > 0; }

    cspb::Character* Find(int64_t playerID) {
        const auto found = std::ranges::find(characters_, playerID, &cspb::Character::playerID);
        return found == characters_.end() ? nullptr : &*found;
    }

    std::vector<std::string> tokens_;
    std::vector<cspb::Character> characters_;
};

}  // namespace

void AddLoginScripts(TestGameServer& server) {
    const auto account = std::make_shared<Account>();
    server.On<cspb::AuthReq>(
        [account](GameSession& client, const auto& request) { client.Send(account->Authenticate(request)); });
    server.On<cspb::UpdateTokenReq>(
        [account](GameSession& client, const auto&) { client.Send(account->RefreshToken()); });
    server.On<cspb::CharacterCreateReq>(
        [account](GameSession& client, const auto& request) { client.Send(account->Create(client, request)); });
    server.On<cspb::CharacterLoginReq>(
        [account](GameSession& client, const auto& request) { client.Send(account->LogIn(client, request)); });
    server.On<cspb::PlayerInfoReq>([account](GameSession& client, const auto&) {
        client.Send(cspb::PlayerInfoAck{.info = account->InfoOf(client)});
    });
    server.On<cspb::HeartBeatReq>([](GameSession& client, const auto& request) {
        client.Send(cspb::HeartBeatAck{.clientTS = request.clientTS, .serverTS = GetUtcTimestamp()});
    });
}
