#pragma once

#include "app/login/CharacterData.h"

namespace cspb {
struct Server;
}

/// Logs in or creates a character. Saves the choice first, so that it is kept if the login is interrupted. During the
/// first login since the start of the program, continues this login. Later, restarts the whole login.
class RoleChoice {
public:
    /// If the character has no player id, creates it, unless the account already has a character on the same server.
    /// That character is then logged in.
    static void LogIn(CharacterPtr character);
    static void CreateOn(const cspb::Server& server);

    /// True while the first login since the start of the program waits for a character.
    static bool IsAtStartUp();
};
