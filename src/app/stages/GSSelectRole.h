#pragma once

#include <cstdint>

#include "app/login/CharacterData.h"
#include "app/stages/GSBase.h"

/// Chooses the character for the first login after the start of the program: the character on the default server or, if
/// there is none, a new character. In developer mode, first lets the player choose in the role panel. If the player
/// closes the panel without a choice, this stage chooses.
class GSSelectRole final : public GSBase<HLNone> {
public:
    /// The id of the default server.
    int32_t ServerConfig = 1;

    Task Prepare() override;
    void Update() override;

    void DoLoginRole(CharacterPtr character);
    /// Creates a character on the default server, or on the first server if the default one is not listed.
    void DoSwitchServer();

private:
    void Select();

    bool awaitsDeveloper_ = false;
};
