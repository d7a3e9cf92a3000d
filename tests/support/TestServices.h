#pragma once

#include "base/Json.h"
#include "tests/support/web/TestWebServer.h"

/// All web services that the game requests at its start, on one HTTPS server with its own certificate. Answers normally
/// unless a test changes `web`:
///
///     /entrance, /client/config   the entrance, at its own address and at the one that /locate returns
///     /config                     the configuration service
///     /locate                     the name server
///     /dlc/...                    the content server, with the shipped content
///
/// `TestPlatformServices` provides the platform's name service and authorisation.
class TestServices {
public:
    /// `gatePort` is the loopback port to which the entrance sends clients.
    explicit TestServices(int gatePort, int port = 0);

    /// The build configuration for a client of these services, without the game server's key.
    Json Configuration() const;

    TestWebServer web;
};
