#pragma once

#include "app/login/CharacterData.h"

namespace cspb {
struct Server;
}

/// Makes a character the next to be logged in. The choice is saved first, so that it still holds if the login is cut
/// short. At start-up the character login follows; later the whole login begins anew.
class RoleChoice {
public:
    /// A character whose creation was cut short stays one to be created.
    static void LogIn(CharacterPtr character);
    static void CreateOn(const cspb::Server& server);

    /// Whether a choice would be followed by the character login alone.
    static bool IsAtStartUp();
};
