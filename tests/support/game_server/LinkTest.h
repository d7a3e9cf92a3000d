#pragma once

#include "net/link/SocketError.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game_server/TestGameServer.h"

/// The game-server link, started and pumped each frame as the main module does it, beside a `TestGameServer` whose key
/// it has been given.
class LinkTest : public EngineTest {
protected:
    LinkTest();

    /// Runs frames until the link has reported `Success`.
    [[nodiscard]] bool Connect() { return ConnectTo(server.Port()); }
    [[nodiscard]] bool ConnectTo(int port);

    /// Runs frames until the server has heard all that was sent and the game has had all that the server sent.
    [[nodiscard]] bool Settle();

    TestGameServer server;

    /// The argument of each `GatewayDisconnect`.
    std::vector<SocketError> disconnects;
};
