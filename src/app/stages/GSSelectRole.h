#pragma once

#include <cstdint>

#include "app/login/CharacterData.h"
#include "app/stages/GSBase.h"

/// Chooses the character for the first login after the start: the character on the default server, or a new one there.
/// In developer mode, shows the role panel first, and chooses only if the panel is closed without a choice.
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
