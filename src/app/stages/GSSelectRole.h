#pragma once

#include <cstdint>

#include "app/login/CharacterData.h"
#include "app/stages/GSBase.h"

/// Chooses the character for the first login after the start: the one on the default server, or a new one there. In
/// developer mode it asks, and chooses by itself only if the panel is closed without a choice.
class GSSelectRole final : public GSBase<HLNone> {
public:
    /// The default server's id.
    int32_t ServerConfig = 1;

    Task Prepare() override;
    void Update() override;

    void DoLoginRole(CharacterPtr character);
    /// Takes the first server if the default one is not offered.
    void DoSwitchServer();

private:
    void Select();

    bool awaitsDeveloper_ = false;
};
