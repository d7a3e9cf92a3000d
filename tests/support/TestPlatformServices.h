#pragma once

#include "base/Json.h"
#include "tests/support/web/TestWebServer.h"

/// The name service and the account authorisation, as answers of a test web server.
class TestPlatformServices {
public:
    static constexpr char kNamesPath[] = "/batchlocate";
    static constexpr char kAuthorizePath[] = "//authorize";
    static constexpr char kAuthorizeAnonymousPath[] = "//authorize_anonymous";

    static constexpr char kChatServerId[] = "rooms.chat.test";
    static constexpr char kAccessToken[] = "granted-access-token";
    /// A time stamp beyond 32 bits.
    static constexpr int64_t kExpiry = 5'000'000'000;

    /// From now on the server names itself as the home of every service and grants every authorisation.
    static void Serve(TestWebServer& server);
    /// The keys of a build configuration that lead a client to the server, in every environment.
    static Json Configuration(const TestWebServer& server);

    static Json NamesAnswer(const TestWebServer& server);
    static Json AuthorizationAnswer();
};
