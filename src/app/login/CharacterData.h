#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "app/login/LoginAuthType.h"
#include "base/Result.h"

class Fields;

/// The action that the next login must do with a cached character. The numbers are stored, so do not change them.
enum class CharacterAction {
    None,
    LoginRole,    ///< Log in this character.
    CreatRole,    ///< Create the character on its server.
    SDKLogin,     ///< Log in with the provider in `logintype`.
    LoginServer,  ///< Log in the account's latest character. If there is none, create one on the server `serverid`.
};

/// A character as it is cached in the stored settings.
struct CharacterData {
    static void Describe(Fields& fields);

    std::string username;
    int32_t level = 0;  ///< The city's level.
    int32_t AvatarCfgID = 0;
    int32_t headFrameID = 0;
    std::string headurl;
    std::string logintype = LoginAuthType::Anonymous;
    std::string passport;  ///< Unused, like `password` and `power`. They only exist in the stored format.
    std::string password;
    int64_t power = 0;
    int32_t serverid = 0;
    std::string servername;
    int64_t playerid = 0;       ///< 0 if the character is not created yet.
    int64_t lastlogintime = 0;  ///< Milliseconds since the epoch.
    CharacterAction action = CharacterAction::None;
};

/// Shared by the cached list, the login stage and the panels.
using CharacterPtr = std::shared_ptr<CharacterData>;

struct AccountSaveData {
    static Result<AccountSaveData> Parse(std::string_view json);
    std::string ToString() const;

    /// The first entry is the character that the player has chosen for the next login or, without a choice, the
    /// character of the last login. Exception: `UIRoleSwitch` sorts the entries by server. No entry is null.
    std::vector<CharacterPtr> Account_List;
};

/// Sorts the most recent login first.
struct LoginTimeComparer {
    bool operator()(const CharacterPtr& x, const CharacterPtr& y) const { return x->lastlogintime > y->lastlogintime; }
};
