#include "sdk/names/Names.h"

#include "core/BuildConfig.h"
#include "engine/loop/Time.h"
#include "sdk/names/EndpointTable.h"
#include "sdk/names/NamesConfig.h"
#include "tests/support/SdkTest.h"
#include "tests/support/TestPlatformServices.h"

using namespace Zorv;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

constexpr char kAsking[] = "Get Name Compoent: send: http";
constexpr char kFailed[] = "send: error in translating";
constexpr char kReceived[] = "Get Name: receive: ";

struct NotingAction : Names::ActionClass {
    void actionRequest(const std::optional<std::string>& req) override { outcome = req.value_or("failed"); }

    std::optional<std::string> outcome;
};

class NamesTest : public SdkTest {
protected:
    NamesTest() {
        TestPlatformServices::Serve(server);
        EXPECT_EQ(BuildConfig::Set(TestPlatformServices::Configuration(server)).Error(), "");
    }

    void Init() { Names::Init("game", "1.0", Names::Env::gold, "game:1.0", "me", persistentFolder / "Names/"); }

    void AwaitLine(std::string_view part, int count = 1) {
        ASSERT_TRUE(RunUntil([&] { return log.Count(part) >= count; })) << part;
    }

    /// Returns the seconds of game time until the next request to the name server.
    int SecondsToNextRequest() {
        const int before = log.Count(kAsking);
        Time::SetScale(60);
        int seconds = 0;
        for (; log.Count(kAsking) == before && seconds < 4000; ++seconds) RunFrame();
        return seconds;
    }

    std::string Get(const std::string& service, const std::string& path, const std::string& query) {
        const auto action = std::make_shared<NotingAction>();
        if (!Names::PfRequest(service, path, action, query)) return "no endpoint";
        EXPECT_TRUE(RunUntil([&] { return action->outcome.has_value(); }));
        return action->outcome.value_or("");
    }

    TestWebServer server;
};

TEST_F(NamesTest, SendsRequestsToTheEndpointsOfTheNameServer) {
    server.Answer("/google/translate", {.body = "bonjour"});
    Init();
    AwaitLine(kReceived);
    ASSERT_TRUE(RunUntil([] { return Names::ServicesDict().Find("fileserver") != nullptr; }));
    EXPECT_EQ(Get("translate", "google/translate", "token=secret"), "bonjour");

    std::vector<std::string> requests;
    for (const HttpRequest& sent : server.Requests()) requests.push_back(sent.method + " " + sent.query + sent.body);
    EXPECT_THAT(
        requests,
        UnorderedElementsAre(
            "GET client_id=game:1.0&services=auth2,chat,translate,gateway,message,rooms.chat.test&user=me",
            "POST client_id=game%3A1.0&services=auth2%2Cchat%2Ctranslate%2Cgateway%2Cmessage%2Cfileserver&user=me",
            "GET token=secret"));
    EXPECT_EQ(Names::GetChatServer().port, server.Port());
    EXPECT_FALSE(log.Contains("secret"));
    EXPECT_THAT(log.Errors(), testing::IsEmpty()) << "the first start has no cache";
}

TEST_F(NamesTest, TheNextStartUsesTheCachedAnswer) {
    Init();
    const std::string line = TestPlatformServices::NamesAnswer(server).ToString() + "\n";
    ASSERT_TRUE(RunUntil([&] { return persistentFolder.Read("Names/pfName.txt") == line; }));
    server.Stop();
    Init();
    EXPECT_TRUE(Names::GetChatServer().found);
}

TEST_F(NamesTest, AnOutdatedAnswerIsIgnored) {
    std::atomic<bool> isLate = false;
    server.Handle(TestPlatformServices::kNamesPath, [&](const HttpRequest& request) {
        const bool isFirst = request.body.starts_with("client_id=early");
        if (isFirst) isLate.wait(false);
        return HttpAnswer{.body = isFirst ? R"({"servers": {"old": {}}})" : R"({"servers": {"new": {}}})"};
    });
    Names::GetNames(Names::Env::gold, "early", "me", [&](bool success, const std::string&, const auto&) {
        answers.push_back(success ? "OK" : "Error");
    });
    Init();
    ASSERT_TRUE(RunUntil([] { return Names::ServicesDict().Find("new") != nullptr; }));
    isLate = true;
    isLate.notify_all();
    ASSERT_TRUE(RunUntil([&] { return !answers.empty(); }));
    EXPECT_THAT(answers, ElementsAre("OK"));
    EXPECT_TRUE(Names::ServicesDict().Find("new"));
}

TEST_F(NamesTest, IncreasesTheDelayAfterFailuresAndResetsItAfterAnAnswer) {
    server.Answer(TestPlatformServices::kNamesPath, {.status = 503});
    Init();
    int failures = 0;
    for (const int seconds : {10, 30, 60, 180, 1800}) {
        AwaitLine(kFailed, ++failures);
        EXPECT_NEAR(SecondsToNextRequest(), seconds, 1);
    }
    EXPECT_EQ(log.Count("can not connect Name server"), 1);

    AwaitLine(kFailed, ++failures);
    TestPlatformServices::Serve(server);
    EXPECT_NEAR(SecondsToNextRequest(), 10, 1);
    AwaitLine(kReceived);
    server.Stop();
    EXPECT_NEAR(SecondsToNextRequest(), 1800, 1);
    AwaitLine(kFailed, ++failures);
    EXPECT_NEAR(SecondsToNextRequest(), 10, 1);
}

TEST_F(NamesTest, ContactsNoServerUnlessOneIsConfigured) {
    persistentFolder.Write("Names/pfName.txt", TestPlatformServices::NamesAnswer(server).ToString());
    ASSERT_TRUE(BuildConfig::Set(Json::Members{}));
    Init();
    Names::GetNames(Names::Env::gold, "game", "me", [&](bool success, const std::string& message, const auto&) {
        answers.push_back(success ? "success" : message);
    });

    EXPECT_THAT(answers, ElementsAre("GeneralPostRequest net work error or http error !"));
    EXPECT_EQ(Get("translate", "path", ""), "no endpoint");
    EXPECT_FALSE(log.Contains(kAsking));
}

TEST_F(NamesTest, AnAnswerReplacesAllEndpointsAndCannotAddressFiles) {
    const auto bait = persistentFolder.Write("bait", "private");
    persistentFolder.Write("Names/pfName.txt", TestPlatformServices::NamesAnswer(server).ToString());
    Json answer = *Json::Parse(R"({"servers": {"translate": {}}})");
    answer.Find("servers")->Find("translate")->Set("schema", "file://" + bait.string() + "#");
    server.Answer(TestPlatformServices::kNamesPath, {.body = answer.ToString()});
    Init();
    AwaitLine(kReceived);

    EXPECT_EQ(Get("chat", "path", ""), "no endpoint");
    EXPECT_EQ(Get("translate", "path", ""), "failed");
    EXPECT_EQ(Names::GetChatServer().port, 5522);
}

TEST_F(NamesTest, MalformedAnswersAreRejectedCompletely) {
    for (const char* answer : {"", "<html>", "[]", "{}", R"({"servers": []})", R"({"servers": {"chat": 7}})",
                               R"({"servers": {"auth2": {"host": "a"}, "chat": {"host": 7}}})",
                               R"({"servers": {"chat": {"https_port": 99999999999}}})"}) {
        EXPECT_FALSE(EndpointTable::Parse(answer)) << answer;
    }
}

TEST_F(NamesTest, ASuffixDeterminesTheDefaultHostsOfItsEnvironment) {
    ASSERT_TRUE(BuildConfig::Set(*Json::Parse(R"({"names_suffixes": {"beta": "beta.test"}})")));
    EXPECT_EQ(NamesConfig::Address(Names::Env::beta), "https://name.beta.test");
    EXPECT_EQ(NamesConfig::Address(Names::Env::gold), "");
    EXPECT_EQ(EndpointTable::Defaults("beta.test").Find("message")->UrlOf("send"),
              "https://message.beta.test:443/send");
    EXPECT_FALSE(BuildConfig::Set(*Json::Parse(R"({"names_suffixes": {"silver": "beta.test"}})")));
}

TEST_F(NamesTest, AHostThatEqualsTheChatServersIdentifierIsNotRenamed) {
    const auto table = EndpointTable::Parse(
        R"({"servers": {"rooms.chat.test": {"host": "rooms.chat.test"}, "chat": {"host": "eu.rooms.chat.test"}}})");
    ASSERT_TRUE(table && table->Find("chatServer") && table->Find("chat"));
    EXPECT_EQ(table->Find("chatServer")->host, "rooms.chat.test");
    EXPECT_EQ(table->Find("chat")->host, "eu.rooms.chat.test");
}

}  // namespace
