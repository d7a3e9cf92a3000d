#pragma once

#include "net/link/SocketError.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game_server/TestGameServer.h"

/// The game-server link, updated in each frame like in the game, and a `TestGameServer` whose public key the link has.
class LinkTest : public EngineTest {
protected:
    LinkTest();

    /// Runs frames until the link is connected. Returns false if that fails.
    [[nodiscard]] bool Connect() { return ConnectTo(server.Port()); }
    [[nodiscard]] bool ConnectTo(int port);

    /// Runs frames until server and client have received all messages sent so far.
    [[nodiscard]] bool Settle();

    TestGameServer server;

    /// The argument of each `GatewayDisconnect`.
    std::vector<SocketError> disconnects;
};
