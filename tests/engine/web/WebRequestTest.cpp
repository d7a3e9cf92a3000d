/*
 * Sends web requests to local test servers and checks what the caller gets back, from text,
 * headers and progress to the kind of error. Most tests fetch synchronously through the fixture,
 * while those about listeners and progress run frames until a condition holds. A server is first
 * told what to answer for a path, and afterwards its record of requests shows what really arrived.
 * Answers with an HTTP status are kept apart from network errors, which carry no body.
 */
#include "engine/web/WebRequest.h"

#include "engine/web/Url.h"
#include "tests/support/EngineTest.h"
#include "tests/support/web/TestWebServer.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using enum HttpAnswer::Delivery;

class WebRequestTest : public EngineTest {
protected:
    /// Sends a request and waits for it without running frames.
    static WebAnswer Fetch(WebQuery query) {
        const auto request = WebRequest::Send(std::move(query));
        request->Finish();
        // Both ways of asking for the error must agree, which is checked for each fetch in the
        // tests.
        EXPECT_EQ(request->Error(), request->Answer().Error());
        return request->Answer();
    }

    TestWebServer server;
};

TEST_F(WebRequestTest, ListenersAreCalledInALaterFrame) {
    // The body starts with a UTF-8 byte order mark, which must be missing from the text. The
    // header is later looked up in lower case.
    server.Answer("/hello", {.body = "\xEF\xBB\xBF你好", .headers = {{"X-Kind", "greeting"}}});
    const auto request = WebRequest::Get(server.Url("/hello?to=you"));
    bool heard = false;
    request->WhenDone([&] { heard = true; });
    // Asking for the answer before the request is done is a programming error and throws.
    EXPECT_THROW(request->Answer(), std::logic_error);
    ASSERT_TRUE(RunUntil([&] { return heard; }));

    EXPECT_EQ(request->Answer().Text(), "你好");
    EXPECT_EQ(request->Answer().Header("x-kind"), "greeting");
    EXPECT_EQ(request->Progress(), 1);
    EXPECT_EQ(server.Requests().at(0).query, "to=you");
}

TEST_F(WebRequestTest, FormsAndBodiesArePosted) {
    // A space becomes %20 and not a plus, the & inside a value becomes %26, and other characters
    // are escaped as their UTF-8 bytes.
    Fetch(WebQuery::PostForm(server.Url(), {{"a b", "1&2"}, {"c", "兵"}}));
    // Zero bytes show that the body is sent by its length and does not end at the first zero.
    const std::string large(3'000'000, '\0');
    Fetch(WebQuery::Post(server.Url(), AsBytes(large), "application/json"));
    Fetch(WebQuery::Post(server.Url(), {}, "text/plain"));

    const auto requests = server.Requests();
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].body, "a%20b=1%262&c=%E5%85%B5");
    // Compared as a bool, so a failure does not print megabytes of zeros.
    EXPECT_TRUE(requests[1].body == large);
    EXPECT_EQ(requests[1].headers.at("content-type"), "application/json");
    EXPECT_EQ(requests[2].method, "POST");
}

TEST_F(WebRequestTest, AnErrorPageIsAnHttpErrorWithItsBody) {
    server.Answer("/", {.status = 503, .body = "later"});
    const WebAnswer answer = Fetch({server.Url()});
    EXPECT_TRUE(answer.IsHttpError());
    EXPECT_FALSE(answer.IsNetworkError());
    EXPECT_EQ(answer.Text(), "later");
}

TEST_F(WebRequestTest, AnIncompleteAnswerIsANetworkErrorWithoutABody) {
    const std::string secretFile = Url::OfFile(persistentFolder.Write("secret", "x"));
    // With the stall limit at 0 only the total timeout can end the silent case. The body of 11
    // characters exceeds its limit of 10 by one. The header value with a line break must be
    // refused, the redirect to the same path would never end, and a web answer may not lead to a
    // file.
    const std::pair<HttpAnswer, WebQuery> cases[] = {
        {{.body = "half of it", .delivery = CutBody}, {}},
        {{.body = "no web server", .delivery = Raw}, {}},
        {{.delivery = Raw}, {}},
        {{.delivery = Silence}, {.timeoutSeconds = 0.1f, .stallSeconds = 0}},
        {{.body = "half of it", .delivery = StalledBody}, {.stallSeconds = 0.1f}},
        {{.body = std::string(100, 'x'), .delivery = Dripping}, {.stallSeconds = 1.1f}},
        {{.body = "eleven long"}, {.maxAnswerSize = 10}},
        {{}, {.headers = {{"X-Name", "a\r\nX-Smuggled: b"}}}},
        {HttpAnswer::Redirect("/"), {}},
        {HttpAnswer::Redirect(secretFile), {}},
    };
    for (auto [served, query] : cases) {
        server.Answer("/", served);
        // The query carries a token, which must not show up in any error message.
        query.url = server.Url("/?token=hush");
        const WebAnswer answer = Fetch(query);
        EXPECT_TRUE(answer.IsNetworkError()) << served.body;
        EXPECT_THAT(answer.body, IsEmpty());
        EXPECT_THAT(answer.Error(), Not(HasSubstr("hush")));
    }
    server.Stop();
    for (const char* url : {"", "/plain/path", "ftp://127.0.0.1/", "http://"})
        EXPECT_TRUE(Fetch({url}).IsNetworkError()) << url;
    EXPECT_TRUE(Fetch({server.Url()}).IsNetworkError());
}

TEST_F(WebRequestTest, ReportsProgressAndCanBeCancelled) {
    server.Answer("/", {.body = std::string(1000, 'x'), .delivery = StalledBody});
    // The server stops after half of the 1000 bytes. Without a stall limit the request stays open
    // at 0.5 until it is cancelled.
    const auto request = WebRequest::Send({.url = server.Url(), .stallSeconds = 0});
    ASSERT_TRUE(RunUntil([&] { return request->Progress() == 0.5f; }));
    EXPECT_EQ(request->DownloadedBytes(), 500);

    request->Cancel();
    request->Finish();
    EXPECT_THAT(request->Error(), HasSubstr("cancelled"));
}

TEST_F(WebRequestTest, HttpsNeedsATrustedCertificateOfTheHostAndNeverRedirectsToHttp) {
    TestWebServer secure(TestWebServer::Scheme::Https);
    secure.Answer("/", {.body = "safe"});
    secure.Answer("/down", HttpAnswer::Redirect(server.Url("/plain")));
    server.Answer("/up", {.status = 302, .headers = {{"Location", secure.Url()}, {"X-Old", "1"}}});
    // Has to run before the certificate file is accepted below, as the same fetch is meant to
    // succeed after that.
    EXPECT_TRUE(Fetch({secure.Url()}).IsNetworkError());
    EXPECT_FALSE(WebTransfer::TrustCaFile(persistentFolder.Write("ca.pem", "no certificate")));

    ASSERT_TRUE(WebTransfer::TrustCaFile(secure.CaFile()));
    // The answer is that of the last server, so the headers of the redirect itself are gone.
    const WebAnswer redirected = Fetch({server.Url("/up")});
    EXPECT_EQ(redirected.Text(), "safe");
    EXPECT_FALSE(redirected.Header("X-Old"));
    // Same server and port, but under a host name that its certificate does not cover.
    EXPECT_TRUE(Fetch({"https://localhost:" + std::to_string(secure.Port())}).IsNetworkError());
    EXPECT_TRUE(Fetch({secure.Url("/down")}).IsNetworkError());
    // The plain server was asked for /up alone, so the redirect to /plain was refused before any
    // request was sent.
    EXPECT_THAT(server.RequestedPaths(), testing::ElementsAre("/up"));
}

TEST_F(WebRequestTest, FileUrlsBehaveLikeAWebServer) {
    // The folder name contains a literal %41, which would turn into an A if the percent sign were
    // not escaped in the URL.
    const auto file = persistentFolder.Write("100%41 sure/version.txt", "7");
    server.ServeFolder(file.parent_path());
    for (const std::string& root : {Url::OfFile(file.parent_path()), server.Url("")}) {
        EXPECT_EQ(Fetch({root + "/version.txt"}).Text(), "7");
        EXPECT_EQ(Fetch({root + "/missing"}).status, 404);
    }
}

}  // namespace
