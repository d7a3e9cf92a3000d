#pragma once

#include <cstdint>
#include <string>

#include "app/login/LoginAuthType.h"

/// Account, character and server of the current login. `passport`, `password` and `accessToken` are credentials and
/// must not be logged.
struct CurrentLoginData {
    /// Clears everything except the token.
    void Reset() { *this = {.accessToken = accessToken}; }
    std::string pfAuthUser() const { return logintype + ":" + passport; }

    std::string username;  ///< The character's name.
    std::string logintype = LoginAuthType::Anonymous;
    std::string passport;  ///< The device identifier, a typed identity, or the user id of an outside account.
    std::string password;  ///< The anonymous password, or the token of an outside account.
    int32_t serverid = 0;
    std::string servername;
    int64_t accountID = 0;
    int64_t playerid = 0;
    std::string accessToken;
};
