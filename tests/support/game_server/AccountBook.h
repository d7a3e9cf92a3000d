#pragma once

#include <filesystem>
#include <map>
#include <mutex>

#include "base/Describe.h"
#include "protocol/messages/Account.h"
#include "protocol/messages/Login.h"

/// The data of the `TestGameServer`: accounts, characters with their save records, and tokens. There is one per
/// process, so a restarted server has the same data. Thread-safe.
///
/// Creates an account for each new user and checks no passwords.
class AccountBook {
public:
    static AccountBook& I();

    /// Loads the accounts, characters and tokens from the file if it exists, and saves every change of them to it.
    Status KeepIn(const std::filesystem::path& file);
    void SetTokenLifetime(int64_t seconds);
    /// The first server is the recommended one. By default there is one server, with the id 1.
    void SetServers(std::vector<cspb::Server> servers);

    cspb::AuthAck Authenticate(const cspb::AuthReq& request);
    cspb::UpdateTokenAck RefreshToken(const cspb::UpdateTokenReq& request);
    /// Requires a valid token of the account.
    cspb::LoginAck Create(const cspb::CharacterCreateReq& request);
    /// Requires a valid token of the account.
    cspb::LoginAck LogIn(const cspb::CharacterLoginReq& request);
    /// Links an outside user to the token's account. Fails if the user belongs to another account.
    cspb::AccountLinkAck Link(const cspb::AccountLinkReq& request);

    // These return nothing and do nothing if the player is unknown.
    ProtoBuf::Opt<cspb::PlayerInfo> InfoOf(int64_t playerID);
    /// Returns the logins that are linked to the player's account.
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

        /// Account ids by user type and name.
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
