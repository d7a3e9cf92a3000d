/*
 * Checks how `TranslationManager` translates one text into several languages and reports the
 * results in one callback. The test server answers for French and fails for other targets.
 * `LearnNames` has to run before a request that should find its endpoint by name; the last test
 * passes a complete URL instead. `NoteItems` makes the callback that fills `answers`, with one
 * entry per call, and `items`, with one entry per language.
 */
#include "base/Format.h"
#include "core/BuildConfig.h"
#include "sdk/names/Names.h"
#include "sdk/translation/TranslateLogger.h"
#include "sdk/translation/TranslationManager.h"
#include "tests/support/SdkTest.h"
#include "tests/support/TestPlatformServices.h"

using Qelt::TranslationManager;
using Qelt::TranslationRequest;
using Qelt::TranslationResponseItem;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

class TranslationTest : public SdkTest {
protected:
    static constexpr char kPath[] = "/google/translate";
    // The second translation is there to be ignored: the tests expect `oui`, not `si`.
    static constexpr char kFrench[] =
        R"({"data": {"translations": [{"translatedText": "oui", "detectedSourceLanguage": "en"}, {"translatedText": "si"}]}})";

    TranslationTest() {
        Qelt::TranslateLogger::enableLog = true;
        // This is not a URL. It passes the check for an empty address, while the endpoint comes
        // from the names that `LearnNames` loads.
        manager.serverAddress = "set";
        manager.accessToken = "secret-token";
        server.Handle(kPath, [](const HttpRequest& request) {
            return request.query.ends_with("target=fr") ? HttpAnswer{.body = kFrench} : HttpAnswer{.status = 500};
        });
    }

    // The services must be served before the configuration points to them, and both must be ready
    // before `Init`. The names arrive later, so the wait ends when their file has content.
    void LearnNames() {
        TestPlatformServices::Serve(server);
        ASSERT_TRUE(BuildConfig::Set(TestPlatformServices::Configuration(server)));
        Zorv::Names::Init("game", "1.0", Zorv::Names::Env::gold, "game:1.0", "me", persistentFolder / "Names/");
        ASSERT_TRUE(RunUntil([&] { return !persistentFolder.Read("Names/pfName.txt").empty(); }));
    }

    // An item becomes, for example, `True en:a&b fr:oui`. A failed one has no source language and
    // no translation, as in `False :a&b xx:`. The callback captures the fixture and must not
    // outlive it.
    Qelt::TranslationResponse NoteItems() {
        return [this](bool requested, const std::vector<TranslationResponseItem>& list) {
            answers.push_back(requested ? "requested" : "refused");
            for (const auto& item : list) {
                items.push_back(Format("{0} {1}:{2} {3}:{4}", item.suceeded, item.sourceLanguage, item.soureceText,
                                       item.destinationLanguage, item.destinationText));
            }
        };
    }

    TestWebServer server;
    TranslationManager& manager = TranslationManager::sharedManager();
    std::vector<std::string> items;
};

TEST_F(TranslationTest, OneCallbackReportsAllLanguagesWithTheirOwnFailures) {
    LearnNames();
    manager.Request(TranslationRequest{"a&b", {"fr", "xx", "fr"}}, NoteItems());
    ASSERT_TRUE(RunUntil([&] { return !answers.empty(); }));

    EXPECT_THAT(answers, ElementsAre("requested"));
    // French is requested twice and gives two items, so duplicates are not merged. The order of
    // the items is left open, because the languages are separate requests.
    EXPECT_THAT(items, UnorderedElementsAre("True en:a&b fr:oui", "False :a&b xx:", "True en:a&b fr:oui"));
    EXPECT_THAT(server.Requests(),
                testing::Contains(testing::Field(&HttpRequest::query, "access_token=secret-token&q=a%26b&target=xx")));
    EXPECT_TRUE(log.Contains("translation: error in translating xx"));
    EXPECT_FALSE(log.Contains("secret-token"));
}

TEST_F(TranslationTest, WithoutAnEndpointEveryLanguageFails) {
    // Without `LearnNames` no endpoint is known. No frame runs before the checks, so the callback
    // must come within `Request`. It still says `requested`, since the arguments were valid.
    manager.Request(TranslationRequest{"yes", {"fr", "de"}}, NoteItems());
    EXPECT_THAT(answers, ElementsAre("requested"));
    EXPECT_THAT(items, ElementsAre("False :yes fr:", "False :yes de:"));
}

TEST_F(TranslationTest, LogsTheFirstMissingSetting) {
    manager.Request(TranslationRequest{"yes", {"fr"}}, {});
    manager.Request(TranslationRequest{"yes", {}}, NoteItems());
    // Text and languages are both empty here and the log names the text, so the text is checked
    // before the languages.
    manager.Request(TranslationRequest{}, NoteItems());
    manager.Request(std::nullopt, NoteItems());
    manager.accessToken = "";
    // From here on several things are missing at once. The expected messages show the order of the
    // checks: server address, access token, request.
    manager.Request(std::nullopt, NoteItems());
    manager.serverAddress = "";
    manager.Request(std::nullopt, NoteItems());
    Qelt::TranslateLogger::enableLog = false;
    manager.Request(std::nullopt, NoteItems());

    // Seven calls give six refusals, because the first call has no callback. The last call is
    // refused too but logs nothing, as logging is off.
    EXPECT_EQ(answers, std::vector<std::string>(6, "refused"));
    EXPECT_THAT(items, IsEmpty());
    EXPECT_THAT(log.Texts(LogLevel::Log),
                ElementsAre("translation: response delegate is null", "translation: not specify destination languages",
                            "translation: not specify source text", "translation: reqeust is null",
                            "translation: access token is empty", "translation: not specify translation server"));
}

TEST_F(TranslationTest, AnUnexpectedAnswerContainsNoTranslation) {
    for (const char* answer :
         {"", "<html>", "null", "[]", "{}", R"({"data": null})", R"({"data": {"translations": []}})",
          R"({"data": {"translations": 3}})", R"({"data": {"translations": [null]}})",
          R"({"data": {"translations": [{"detectedSourceLanguage": "en"}]}})"}) {
        TranslationResponseItem item;
        EXPECT_FALSE(TranslationManager::HandleJsonStructure(answer, item)) << answer;
        // Both fields must stay empty. The last answer has a source language but no translated
        // text, so the language must not be stored before the text is found.
        EXPECT_EQ(item.sourceLanguage + item.destinationText, "") << answer;
    }
}

TEST_F(TranslationTest, ACompleteUrlIsRequestedDirectlyAndLoggedWithoutItsToken) {
    // The count of 1 stands for a single expected result, so one request is enough to trigger the
    // callback.
    const auto gathering = std::make_shared<TranslationManager::Gathering>(NoteItems(), 1);
    const std::string url = server.Url(kPath) + "?access_token=secret-token&target=fr";
    ASSERT_TRUE(RunToEnd(TranslationManager::WebRequstOnce(url, gathering, {.destinationLanguage = "fr"})));

    // The item was created with a destination language alone, so the source text between `en:` and
    // `fr` is empty.
    EXPECT_THAT(items, ElementsAre("True en: fr:oui"));
    EXPECT_TRUE(log.Contains("translation: send: " + server.Url(kPath) + "?access_token=(withheld)&target=fr"));
}

}  // namespace
