#pragma once

#include "base/Json.h"
#include "tests/support/web/TestWebServer.h"

/// The answers of the name service and the account authorisation, for a test web server.
class TestPlatformServices {
public:
    static constexpr char kNamesPath[] = "/batchlocate";
    static constexpr char kAuthorizePath[] = "//authorize";
    static constexpr char kAuthorizeAnonymousPath[] = "//authorize_anonymous";

    static constexpr char kChatServerId[] = "rooms.chat.test";
    static constexpr char kAccessToken[] = "granted-access-token";
    /// A time stamp that needs more than 32 bits.
    static constexpr int64_t kExpiry = 5'000'000'000;

    /// Lets the server return its own address for all services and accept all authorisations.
    static void Serve(TestWebServer& server);
    /// Returns the build configuration with which a client uses the server in all environments.
    static Json Configuration(const TestWebServer& server);

    static Json NamesAnswer(const TestWebServer& server);
    static Json AuthorizationAnswer();
};
