#pragma once

#include "app/login/CharacterData.h"

namespace cspb {
struct Server;
}

/// Logs in the character that the player chose, or creates one. Saves the choice first, so that it is kept if the login
/// is interrupted. During start-up, the choice continues the running login; later, it restarts the whole login.
class RoleChoice {
public:
    /// Creates the character if it has no player id yet, for example after an interrupted creation.
    static void LogIn(CharacterPtr character);
    static void CreateOn(const cspb::Server& server);

    /// True while the first login since the start of the program waits for a character.
    static bool IsAtStartUp();
};
