#pragma once

#include <optional>

#include "tests/support/OwnPort.h"
#include "tests/support/TestServices.h"
#include "tests/support/game_server/TestGameServer.h"

/// All servers that the real program uses, on loopback: the web services and the game server.
class TestDeployment {
public:
    /// The content of the `--config` file for a complete login.
    Json Configuration() const;

    void SwitchGameServerOff() { game.reset(); }
    /// Starts the game server again on the same port, with the same key and accounts but without scripts of the test.
    void SwitchGameServerOn() { game.emplace(gatePort.Number()); }

    const OwnPort gatePort;
    /// Empty while the game server is switched off.
    std::optional<TestGameServer> game{std::in_place, gatePort.Number()};
    TestServices services{game->Port()};
};
