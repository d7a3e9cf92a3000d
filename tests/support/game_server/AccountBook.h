#pragma once

#include <filesystem>
#include <map>
#include <mutex>

#include "base/Describe.h"
#include "protocol/messages/Account.h"
#include "protocol/messages/Login.h"

/// What the `TestGameServer` knows: accounts, their characters with the save records, and the tokens it gave out. It
/// belongs to the process, so a server that is started again finds it as it was. Any thread may use it.
///
/// Whoever authenticates gets an account; no password is checked.
class AccountBook {
public:
    static AccountBook& I();

    /// Continues with what the file holds, if it exists, and writes every change there.
    Status KeepIn(const std::filesystem::path& file);
    void SetTokenLifetime(int64_t seconds);
    /// The first one is recommended. At the start there is one, with the id 1.
    void SetServers(std::vector<cspb::Server> servers);

    cspb::AuthAck Authenticate(const cspb::AuthReq& request);
    cspb::UpdateTokenAck RefreshToken(const cspb::UpdateTokenReq& request);
    /// Wants a token of the account that has not expired.
    cspb::LoginAck Create(const cspb::CharacterCreateReq& request);
    /// Wants a token of the account that has not expired.
    cspb::LoginAck LogIn(const cspb::CharacterLoginReq& request);
    /// From then on the outside user authenticates as the token's account. Refused if it is another account's.
    cspb::AccountLinkAck Link(const cspb::AccountLinkReq& request);

    // For an unknown player these give nothing and do nothing.
    ProtoBuf::Opt<cspb::PlayerInfo> InfoOf(int64_t playerID);
    /// The logins that lead to the player's account.
    ProtoBuf::Opt<cspb::AccountInfo> AccountOf(int64_t playerID);
    std::string RecordOf(int64_t playerID);
    void SetRecord(int64_t playerID, const std::string& record);

private:
    struct Player {
        static void Describe(Fields& fields);

        int64_t id = 0;
        int64_t accountID = 0;
        int32_t serverID = 0;
        std::string name;
        int32_t level = 1;
        int64_t lastLogin = 0;
        std::string record;
    };

    struct Token {
        static void Describe(Fields& fields);

        int64_t accountID = 0;
        int64_t expireTs = 0;
    };

    struct Contents {
        static void Describe(Fields& fields);

        /// By user type and name.
        std::map<std::string, int64_t> accounts;
        std::vector<Player> players;
        std::map<std::string, Token> tokens;
    };

    bool IsValid(const std::string& token, int64_t accountID) const;
    Player* Find(int64_t playerID);
    void Save() const;

    std::recursive_mutex mutex_;
    Contents contents_;
    std::filesystem::path file_;
    int64_t tokenSeconds_ = 3600;
    std::vector<cspb::Server> servers_ = {{.serverID = 1, .name = "Test", .playerNums = cspb::PlayerNumsNormal}};
};
