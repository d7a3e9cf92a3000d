/*
 * Lets one test web server play all platform services with fixed JSON answers. `Configuration`
 * sends a client to this server for names, and the answer to that request names the same server
 * again for each service. The server's address is built into the answers, so it must be known
 * before `Serve`.
 */
#include "tests/support/TestPlatformServices.h"

void TestPlatformServices::Serve(TestWebServer& server) {
    server.Answer(kNamesPath, {.body = NamesAnswer(server).ToString()});
    // Both paths give the same answer, so an anonymous authorisation yields the same account and
    // token as a normal one.
    for (const char* path : {kAuthorizePath, kAuthorizeAnonymousPath}) {
        server.Answer(path, {.body = AuthorizationAnswer().ToString()});
    }
}

Json TestPlatformServices::Configuration(const TestWebServer& server) {
    Json addresses;
    // All environments get the same address, so the client's choice among these three makes no
    // difference.
    for (const char* environment : {"gold", "beta", "dev"}) addresses.Set(environment, server.Url(""));
    return Json::Members{{"names_addresses", addresses}, {"chat_server_id", kChatServerId}};
}

Json TestPlatformServices::NamesAnswer(const TestWebServer& server) {
    // An HTTPS server offers only "https", while a plain one offers "http|https".
    const Json endpoint = Json::Members{{"schema", server.Url().starts_with("https") ? "https" : "http|https"},
                                        {"host", "127.0.0.1"},
                                        {"https_port", server.Port()},
                                        {"path", ""}};
    Json servers;
    // The chat server is listed under its id too. `Configuration` gives clients the same constant
    // as "chat_server_id", so they can look it up here.
    for (const char* service : {"auth2", "chat", "translate", "gateway", "message", "fileserver", kChatServerId}) {
        servers.Set(service, endpoint);
    }
    return Json::Members{{"servers", servers}};
}

Json TestPlatformServices::AuthorizationAnswer() {
    return Json::Members{{"access_token", kAccessToken},
                         {"account_id_str", "4711"},
                         {"account_id", "4711"},
                         {"account_name", "tester"},
                         {"allowed_scopes", Json::Array{"auth", "pay", "message"}},
                         {"expire_at", kExpiry}};
}
