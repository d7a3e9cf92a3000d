/*
 * Checks how the boot gets its server settings from the entrance. An attempt asks the configured
 * address and then the saved one; if both fail, it reads a list of name servers from /config, asks
 * them at /locate and requests /client/config at the location it got. The tests script these
 * answers on a local web server, run Attempt, and compare the requested paths, the saved members
 * and the log.
 */
#include "core/entrance/Entrance.h"

#include "app/config/AppInfos.h"
#include "base/Utf.h"
#include "core/BuildConfig.h"
#include "engine/tasks/Scheduler.h"
#include "engine/web/WebTransfer.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TestServices.h"

namespace {

using Qelt::Entrance;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

const HttpAnswer kErrorPage{.status = 503, .body = "<h1>Back soon</h1>"};

Json Environment(const char* env, const std::string& name) {
    return Json::Members{{"env", env}, {"servers", Json::Members{{"name", name}}}};
}

class EntranceTest : public EngineTest {
protected:
    EntranceTest() {
        EXPECT_TRUE(BuildConfig::Set(services.Configuration()));
        EXPECT_TRUE(WebTransfer::TrustCaFile(web.CaFile()));
        AppInfos::CheckInstance();
    }

    /// Requests the entrance, as one attempt of the boot. Returns true if that succeeded.
    bool Attempt() {
        const TaskHandle attempt = Scheduler::Start(Entrance::EntranceReq());
        // Each round moves the test clock by 0.1, so timed waits of the task end without a real
        // delay.
        EXPECT_TRUE(RunUntil([&] {
            clock.Advance(0.1);
            return attempt->IsDone();
        }));
        // A finished task may still have failed; the flag tells whether the entrance has to be
        // asked again.
        return !Entrance::NeedDoEntranceReq;
    }

    void AllowPlainContent() {
        // Set replaces the whole configuration, so the switch is added to a full copy.
        Json configuration = services.Configuration();
        configuration.Set("content_allow_plain", true);
        ASSERT_TRUE(BuildConfig::Set(configuration));
    }

    TestServices services{/*gatePort=*/4711};
    TestWebServer& web = services.web;
};

TEST_F(EntranceTest, OneRequestSavesEveryMemberAsText) {
    Entrance::SetEntranceInfo("older", "stays");
    web.Answer("/entrance", {.body = R"({"gate_addr": "a:1", "count": 12, "share": 0.5, "open": true})"});
    // The listener throws the name of the first member. This ends as a logged error, while the
    // members are saved and the attempt succeeds.
    Entrance::OnEntrance().Add([](const auto& members) { throw std::runtime_error(members.front().first); });

    EXPECT_TRUE(Attempt());

    ASSERT_THAT(web.RequestedPaths(), ElementsAre("/entrance"));
    EXPECT_EQ(web.Requests()[0].query, "client_id=vt6:1.0.0&bundle_id=games.muster.client");
    for (const auto& [key, text] : {std::pair("gate_addr", "a:1"),
                                    {"count", "12"},
                                    {"share", "0.5"},
                                    {"open", "True"},
                                    {"older", "stays"},
                                    {"absent", ""}}) {
        EXPECT_EQ(Entrance::GetEntranceInfo(key), text);
    }
    EXPECT_THAT(log.Errors(), ElementsAre("TryPraseEntrance:gate_addr"));
}

TEST_F(EntranceTest, AContentServerWithoutTlsMustBeAllowedByTheConfiguration) {
    // The refused address is just left out and the attempt succeeds. The same answer is saved once
    // plain content is allowed.
    web.Answer("/entrance", {.body = R"({"cdn_url": "http://content.test/"})"});
    EXPECT_TRUE(Attempt());
    EXPECT_EQ(Entrance::GetEntranceInfo("cdn_url"), "");
    EXPECT_THAT(log.Errors(), ElementsAre(StartsWith("The content server is refused")));

    AllowPlainContent();
    EXPECT_TRUE(Attempt());
    EXPECT_EQ(Entrance::GetEntranceInfo("cdn_url"), "http://content.test/");
}

TEST_F(EntranceTest, AMovedEntranceIsFoundAndItsAddressSaved) {
    web.Answer("/entrance", kErrorPage);
    EXPECT_TRUE(Attempt());
    EXPECT_TRUE(Attempt());

    // Without a learned address the saved one is /entrance too, hence the two requests at the
    // start. The second attempt asks /entrance once and goes straight to the learned
    // /client/config, without /config or /locate.
    EXPECT_THAT(web.RequestedPaths(), ElementsAre("/entrance", "/entrance", "/config", "/locate", "/client/config",
                                                  "/entrance", "/client/config"));
    EXPECT_EQ(web.Requests().at(2).query, "client_id=vt6:1.0.0");
    EXPECT_EQ(web.Requests().at(3).query, "client_id=vt6:1.0.0&service=gateway");
    EXPECT_EQ(Entrance::GetEntranceInfo("gate_addr"), "127.0.0.1:4711");
}

TEST_F(EntranceTest, TriesTheNameServersOfProductionInOrder) {
    // Only c and e are asked: a is not gold, b is no web address and d is no object. /gone/locate
    // gives no location, so the search goes on with e.
    const Json list = Json::Members{{"a", Environment("beta", web.Url("/beta"))},
                                    {"b", Environment("gold", "file:///etc")},
                                    {"c", Environment("gold", web.Url("/gone"))},
                                    {"d", 7},
                                    {"e", Environment("gold", web.Url(""))}};
    web.Answer("/entrance", {});
    web.Answer("/config", {.body = list.ToString()});

    EXPECT_TRUE(Attempt());
    EXPECT_THAT(web.RequestedPaths(),
                ElementsAre("/entrance", "/entrance", "/config", "/gone/locate", "/locate", "/client/config"));
}

TEST_F(EntranceTest, ANameServerWithoutTlsMustBeAllowedByTheConfiguration) {
    TestWebServer plain;
    // The location leads back to the TLS server, so the step to the plain name server is the only
    // one that can be refused.
    const Json location =
        Json::Members{{"schema", "https"}, {"host", "127.0.0.1"}, {"https_port", web.Port()}, {"path", ""}};
    plain.Answer("/locate", {.body = location.ToString()});
    const Json list = Json::Members{{"main", Environment("gold", plain.Url(""))}};
    web.Answer("/entrance", kErrorPage);
    web.Answer("/config", {.body = list.ToString()});
    EXPECT_FALSE(Attempt());
    EXPECT_THAT(plain.Requests(), IsEmpty());
    EXPECT_TRUE(log.Contains("A name server is refused"));

    AllowPlainContent();
    EXPECT_TRUE(Attempt());
    EXPECT_EQ(Entrance::EntranceIlvoUrl(), web.Url("/client/config"));
}

TEST_F(EntranceTest, InvalidAnswersOfTheFallbacksAreLoggedAndEndTheAttempt) {
    // Each row holds a path, its answer to one request and the start of the last logged error. The
    // rows with a schema vary one location: no path, http, a port with @, a host with a line feed
    // and a path with #.
    const std::tuple<const char*, HttpAnswer, const char*> cases[] = {
        {"/config", kErrorPage, "IlvoReq: "},
        {"/config", {}, "Ilvo Get Empty - https://"},
        {"/config", {.body = "[1]"}, "OnIlvoAck. json content error; [1]"},
        {"/config", {.body = "{}"}, "OnIlvoAck. No Server"},
        {"/config", {.body = std::string(1 << 20, ' ')}, "IlvoReq: "},
        {"/config", HttpAnswer::Redirect("file:///etc/hostname"), "IlvoReq: "},
        {"/locate", {.body = "\x01\x02", .delivery = HttpAnswer::Delivery::Raw}, "NameReq: "},
        {"/locate", {}, "NameReq: Server Get Empty - "},
        {"/locate", {.body = "no\nway"}, "OnNameAck json content error:no way"},
        {"/locate", {.body = R"({"schema": "https", "host": "h", "https_port": 1})"}, "OnNameAck"},
        {"/locate", {.body = R"({"schema": "http", "host": "h", "https_port": 1, "path": ""})"}, "OnNameAck"},
        {"/locate", {.body = R"({"schema": "https", "host": "h", "https_port": "1@x", "path": ""})"}, "OnNameAck"},
        {"/locate", {.body = R"({"schema": "https", "host": "h\n", "https_port": 1, "path": ""})"}, "OnNameAck"},
        {"/locate", {.body = R"({"schema": "https", "host": "h", "https_port": 1, "path": "a#"})"}, "OnNameAck"},
    };
    web.Answer("/entrance", kErrorPage);
    for (const auto& [path, answer, line] : cases) {
        web.AnswerOnce(path, answer);
        EXPECT_FALSE(Attempt()) << line;
        EXPECT_THAT(log.Errors().back(), StartsWith(line));
    }
    // None of these failures may change the saved address.
    EXPECT_EQ(Entrance::EntranceIlvoUrl(), web.Url("/entrance"));
}

TEST_F(EntranceTest, ALearnedAddressThatFailsIsRequestedAgainOnlyOnce) {
    Entrance::SetEntranceIlvoUrl(web.Url("/old"));
    web.Answer("/entrance", kErrorPage);
    web.Answer("/client/config", kErrorPage);

    EXPECT_FALSE(Attempt());
    // /client/config fails right after it was learned and is not asked a second time in this
    // attempt.
    EXPECT_THAT(web.RequestedPaths(), ElementsAre("/entrance", "/old", "/config", "/locate", "/client/config"));
}

TEST_F(EntranceTest, AnAnswerThatIsNotAnObjectIsLoggedAndTheBootContinues) {
    // Unlike the error page, this is a successful answer, so no fallback starts and its text is
    // logged.
    web.Answer("/entrance", {.body = "Welcome!"});

    EXPECT_TRUE(Attempt());
    EXPECT_THAT(log.Errors(), ElementsAre("Welcome!"));
    EXPECT_EQ(Entrance::GetEntranceInfo("gate_addr"), "");
}

TEST_F(EntranceTest, ServicesWithoutAConfiguredAddressAreUnreachable) {
    ASSERT_TRUE(BuildConfig::Set(Json::Members{}));

    EXPECT_FALSE(Attempt());
    EXPECT_EQ(log.Count("no address is configured"), 3);
    EXPECT_THAT(web.Requests(), IsEmpty());
}

TEST_F(EntranceTest, ALongErrorPageIsTruncatedBetweenCharacters) {
    // The page has 10 bytes and then 1,000 times 4, three for the character and one for the space,
    // so a cut by bytes alone could split a character.
    std::string page = "<p>维护 ";
    for (int count = 0; count < 1000; ++count) page += "中 ";
    web.Answer("/entrance", {.body = page});
    Attempt();

    const std::string line = log.Errors().at(0);
    EXPECT_THAT(line, testing::EndsWith("..."));
    EXPECT_TRUE(Utf::IsValid(line));
}

}  // namespace
