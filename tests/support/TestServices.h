#pragma once

#include "base/Json.h"
#include "tests/support/web/TestWebServer.h"

/// Every web service that a boot asks, on one HTTPS server with a certificate of its own. Each answers as a sound one
/// would until a test scripts `web` otherwise:
///
///     /entrance, /client/config   the entrance, at its own address and at the one that is located
///     /config                     the configuration service
///     /locate                     the name server
///     /dlc/...                    the content server, offering what the program ships with
///
/// The platform's name service and authorisation are those of `TestPlatformServices`.
class TestServices {
public:
    /// The entrance sends clients to this port of the loopback address.
    explicit TestServices(int gatePort, int port = 0);

    /// The build configuration that leads a client here, but for the game server's key.
    Json Configuration() const;

    TestWebServer web;
};
