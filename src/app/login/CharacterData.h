#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "app/login/LoginAuthType.h"
#include "base/Result.h"

class Fields;

/// What the next login is to do with a cached character. The numbers are stored.
enum class CharacterAction {
    None,
    LoginRole,    ///< Log it in: the player picked it.
    CreatRole,    ///< Create it on its server.
    SDKLogin,     ///< Switch to its outside account.
    LoginServer,  ///< Log in the account's latest character, or create one on this server if there is none.
};

/// A character as it is remembered between two starts.
struct CharacterData {
    static void Describe(Fields& fields);

    std::string username;
    int32_t level = 0;  ///< Of its city.
    int32_t AvatarCfgID = 0;
    int32_t headFrameID = 0;
    std::string headurl;
    std::string logintype = LoginAuthType::Anonymous;
    std::string passport;  ///< Never filled, like `password` and `power`: they only belong to the stored form.
    std::string password;
    int64_t power = 0;
    int32_t serverid = 0;
    std::string servername;
    int64_t playerid = 0;       ///< 0 while the character is still to be created.
    int64_t lastlogintime = 0;  ///< Milliseconds since the epoch.
    CharacterAction action = CharacterAction::None;
};

/// The cached list, the login stage and the panels work on the same entries.
using CharacterPtr = std::shared_ptr<CharacterData>;

struct AccountSaveData {
    static Result<AccountSaveData> Parse(std::string_view json);
    std::string ToString() const;

    /// The last, or next, character comes first. No entry is null.
    std::vector<CharacterPtr> Account_List;
};

/// The most recent login first.
struct LoginTimeComparer {
    bool operator()(const CharacterPtr& x, const CharacterPtr& y) const { return x->lastlogintime > y->lastlogintime; }
};
