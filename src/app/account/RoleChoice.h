#pragma once

#include "app/login/CharacterData.h"

namespace cspb {
struct Server;
}

/// Logs in another character. Saves the choice first, so that it is kept if the login is interrupted. During start-up
/// only the character login follows; later the whole login is restarted.
class RoleChoice {
public:
    /// Creates the character if it has no player id yet, for example after an interrupted creation.
    static void LogIn(CharacterPtr character);
    static void CreateOn(const cspb::Server& server);

    /// Whether only the character login follows after a choice.
    static bool IsAtStartUp();
};
