#pragma once

#include "app/login/CharacterData.h"

namespace cspb {
struct Server;
}

/// Logs in or creates a character. Saves the choice first, so that it is kept if the login is interrupted. If
/// `IsAtStartUp()` is true, continues the running login with this character. Otherwise starts a new login.
class RoleChoice {
public:
    /// If `character` has no player id, logs in the account's character on the same server. If the account has no
    /// character there, creates `character`.
    static void LogIn(CharacterPtr character);
    static void CreateOn(const cspb::Server& server);

    /// True while the first login since the start of the program waits for a character.
    static bool IsAtStartUp();
};
