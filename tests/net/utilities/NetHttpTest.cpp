/*
 * Sends three requests to a local web server and checks what reaches the callback: the body, plus
 * an error if the status is 404.
 */
#include "net/utilities/NetHttp.h"

#include "tests/support/EngineTest.h"
#include "tests/support/web/TestWebServer.h"

namespace {

using NetHttpTest = EngineTest;

TEST_F(NetHttpTest, ReportsTheBodyAndAnErrorIfTheRequestFails) {
    TestWebServer server;
    server.Handle("/echo",
                  [](const HttpRequest& request) { return HttpAnswer{.body = request.method + request.body}; });
    server.Answer("/gone", {.status = 404, .body = "Gone"});
    std::map<std::string, bool> failedByBody;
    const auto keep = [&](const std::string& body, const std::optional<std::string>& error) {
        // The answers may arrive in any order, so they are keyed by body. The wait for three
        // entries needs three different bodies.
        failedByBody[body] = error.has_value();
    };

    Qelt::NetHttp::Get(server.Url("/echo"), keep);
    Qelt::NetHttp::Post(server.Url("/echo"), {{"a", "1"}}, keep);
    Qelt::NetHttp::Get(server.Url("/gone"), keep);
    ASSERT_TRUE(RunUntil([&] { return failedByBody.size() == 3; }));
    EXPECT_EQ(failedByBody, (std::map<std::string, bool>{{"GET", false}, {"POSTa=1", false}, {"Gone", true}}));
}

}  // namespace
