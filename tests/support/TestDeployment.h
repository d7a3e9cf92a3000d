#pragma once

#include <optional>

#include "tests/support/OwnPort.h"
#include "tests/support/TestServices.h"
#include "tests/support/game_server/TestGameServer.h"

/// All that the real program talks to, on loopback: the web services and the game server that their entrance names.
class TestDeployment {
public:
    /// What `--config` needs for a whole login.
    Json Configuration() const;

    void SwitchGameServerOff() { game.reset(); }
    /// The game server comes back on its port, with its key and its accounts, but without a test's scripts.
    void SwitchGameServerOn() { game.emplace(gatePort.Number()); }

    const OwnPort gatePort;
    /// Empty while the game server is switched off.
    std::optional<TestGameServer> game{std::in_place, gatePort.Number()};
    TestServices services{game->Port()};
};
