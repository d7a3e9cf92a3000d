/*
 * Checks logins with an outside account and the authorisation that exchanges an account for a
 * platform token. The first fixture works with a replaceable login provider and the simulated
 * clock; the second serves the platform's answers from a local web server and can examine the
 * forms sent to it. Results arrive through RecordAnswer as texts that begin with OK or Error.
 * Several tests also search the log and the stored files, because tokens and personal data must
 * not end up in the wrong place.
 */
#include "core/BuildConfig.h"
#include "engine/storage/Settings.h"
#include "sdk/login/CredentialStore.h"
#include "sdk/login/FBLoginProxy.h"
#include "sdk/login/SDKAuth.h"
#include "sdk/names/Names.h"
#include "tests/support/SdkTest.h"
#include "tests/support/TestFacebook.h"
#include "tests/support/TestPlatformServices.h"

using namespace Qelt;
using Login::Platform;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

class AccountLoginTest : public SdkTest {
protected:
    void LogIn(const std::string& permissions = "") {
        SDKLogin::Login(Platform::Facebook, RecordAnswer(), /*force=*/false, permissions);
    }
};

class AuthorizationTest : public SdkTest {
protected:
    AuthorizationTest() {
        Device::Facts().uniqueId = "device-9";
        TestPlatformServices::Serve(server);
        Json configuration = TestPlatformServices::Configuration(server);
        configuration.Set("anonymous_password", "135790");
        configuration.Set("auth_client_key", "DefaultKey");
        EXPECT_EQ(BuildConfig::Set(configuration).Error(), "");
        Zorv::Names::Init("game", "1", Zorv::Names::Env::gold, "client", "me", persistentFolder.Path());
        // Initialisation of the names goes on in the background. Waiting for its file keeps that
        // work from overlapping with the requests of a test.
        EXPECT_TRUE(RunUntil([&] { return !persistentFolder.Read("pfName.txt").empty(); }));
        // The key given here differs from the configured one, so the forms show which of them an
        // account uses: the anonymous login sends the configured key, the outside account this
        // one.
        SDKAuth::Initalize(Platform::Facebook, {}, "udid-5", "GivenKey", /*isDebug=*/true);
    }

    std::string LogInAnonymously() {
        // Earlier answers are removed, so that the wait ends with the answer to this login and the
        // first element belongs to it.
        answers.clear();
        SDKAuth::Login(Platform::Anonymous, RecordAnswer(), /*force=*/false);
        EXPECT_TRUE(RunUntil([&] { return !answers.empty(); }));
        return answers.at(0);
    }

    // Returns the body of the first request to the path; later requests to the same path are not
    // seen.
    std::string FormSentTo(const std::string& path) {
        for (const HttpRequest& request : server.Requests()) {
            if (request.path == path) return request.body;
        }
        return "nothing";
    }

    TestWebServer server;
};

TEST_F(AccountLoginTest, WithoutAServiceOrAProviderEveryRequestFails) {
    SDKLogin::Init(Platform::Facebook, RecordAnswer(), "", "", false);
    LogIn();
    SDKLogin::RefreshAccessToken(Platform::Facebook, RecordAnswer(), false);
    SDKLogin::Login(Platform::GooglePlay, RecordAnswer(), false, "");
    EXPECT_EQ(answers.size(), 4u);
    // No provider is installed and no authorisation service is set up, yet each of the four calls
    // must still answer exactly once.
    EXPECT_THAT(answers, testing::Each(testing::MatchesRegex("Error:.*not available.*")));
}

TEST_F(AccountLoginTest, AnEditorCallsBackWithoutAProvider) {
    Device::Facts().platform = DevicePlatform::MacEditor;
    LogIn();
    EXPECT_THAT(answers, ElementsAre("OK:Login Arrays Ok in Editor!"));
}

TEST_F(AccountLoginTest, ALoginIsReusedUntilItExpires) {
    TestFacebook& facebook = TestFacebook::Install();
    LogIn("email;friends");
    // The login is valid for 3600 seconds: after 3599 it is reused without asking the provider,
    // and one second later the provider is asked again.
    clock.Advance(3599);
    LogIn();
    EXPECT_EQ(facebook.logins.size(), 1u);
    clock.Advance(1);
    LogIn();

    // The permissions are split at the semicolon, and an empty text gives an empty list instead of
    // one empty name.
    EXPECT_THAT(facebook.logins, ElementsAre(ElementsAre("email", "friends"), IsEmpty()));
    EXPECT_THAT(answers, ElementsAre("OK:", "OK:", "OK:"));
    EXPECT_EQ(SDKLogin::UserName(), "Ada:Quill");
    EXPECT_EQ(SDKLogin::AvatarURL(), "https://graph.test/outside-user/picture?access_token=outside-token");
}

TEST_F(AccountLoginTest, TokensStayOutOfTheSettingsAndNothingPersonalIsLogged) {
    using std::filesystem::perms;
    TestFacebook::Install();
    LogIn();

    EXPECT_EQ(CredentialStore::Read()[FBLoginProxy::PREFS_FB_KEY_TOKEN], TestFacebook::kToken);
    EXPECT_FALSE(Settings::Has(FBLoginProxy::PREFS_FB_KEY_TOKEN));
    // Nobody but the owner may read or write the file with the token.
    EXPECT_EQ(status(persistentFolder / "credentials.json").permissions(), perms::owner_read | perms::owner_write);
    for (const char* secret : {TestFacebook::kToken, TestFacebook::kUserId, "Ada", "Quill", "mail.test"}) {
        EXPECT_FALSE(log.Contains(secret)) << secret;
    }
}

TEST_F(AccountLoginTest, ALogoutOrDamagedCredentialsRequireANewLogin) {
    TestFacebook& facebook = TestFacebook::Install();
    LogIn();
    SDKLogin::Logout(Platform::Facebook, RecordAnswer());
    EXPECT_FALSE(facebook.loggedIn);
    EXPECT_THAT(persistentFolder.Read("credentials.json"), testing::Not(HasSubstr(TestFacebook::kToken)));
    LogIn();
    // A file that cannot be parsed counts as having no credentials. Together with the first login
    // and the one after the logout, this makes three.
    persistentFolder.Write("credentials.json", "{damaged");
    LogIn();
    EXPECT_EQ(facebook.logins.size(), 3u);
}

TEST_F(AccountLoginTest, ALoginWithoutAProfileFailsAndIsNotStored) {
    TestFacebook& facebook = TestFacebook::Install();
    facebook.profile = Failure{"no profile"};
    LogIn();
    // This answer arrives successfully but is not an object, so it must fail in the same way as a
    // missing profile.
    facebook.profile = Json("not an object");
    LogIn();
    EXPECT_THAT(answers, ElementsAre("Error:no profile", StartsWith("Error:")));
    EXPECT_THAT(CredentialStore::Read(), IsEmpty());
}

TEST_F(AuthorizationTest, TheAnonymousAccountSendsTheDeviceIdentifierAndLogsNoSecret) {
    EXPECT_EQ(LogInAnonymously(), "OK:");
    // The whole form is compared, including the order of its fields and the encoding: %3A stands
    // for the colon between the account kind and the identifier, %2C for the commas in the scope.
    EXPECT_EQ(FormSentTo(TestPlatformServices::kAuthorizeAnonymousPath),
              "client_id=client&user=anonymous%3Audid-5&password=135790&scope=auth%2Cpay%2Cmessage"
              "&device_id=device-9&udid=udid-5&client_key=DefaultKey");
    EXPECT_EQ(SDKAuth::AccessToken(), TestPlatformServices::kAccessToken);
    EXPECT_EQ(SDKAuth::ExpireAt(), TestPlatformServices::kExpiry);
    for (const char* secret : {"udid-5", "device-9", "135790", "DefaultKey", TestPlatformServices::kAccessToken}) {
        EXPECT_FALSE(log.Contains(secret)) << secret;
    }
}

TEST_F(AuthorizationTest, AnOutsideAccountIsReportedFirstAndAuthorisedAfterwards) {
    TestFacebook::Install().loggedIn = true;
    SDKAuth::RefreshAccessToken(Platform::Facebook, RecordAnswer(), /*force=*/false);
    // The caller gets its answer before the platform has been asked. Until the authorisation
    // arrives, the expiry is -1, so a caller must not take this answer as proof of a platform
    // token.
    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_EQ(SDKAuth::ExpireAt(), -1);

    ASSERT_TRUE(RunUntil([&] { return log.Contains("auth: answer received"); }));
    EXPECT_THAT(FormSentTo(TestPlatformServices::kAuthorizePath),
                testing::AllOf(HasSubstr("user=facebook%3Aoutside-user&password=outside-token&"),
                               testing::EndsWith("client_key=GivenKey")));
    EXPECT_EQ(SDKAuth::AccountName(), "tester");
}

TEST_F(AuthorizationTest, InvalidAnswersAreFailures) {
    const std::string granted = TestPlatformServices::kAccessToken;
    // Pairs an answer with the token that must remain afterwards. The first four are unusable as a
    // whole (error status, no JSON, two megabytes long, cut off) and leave the previous token in
    // place. A readable refusal or an empty body clears it.
    const std::pair<HttpAnswer, std::string> tokenAfter[] = {
        {{.status = 500, .body = R"({"access_token": "other"})"}, granted},
        {{.body = "<html>"}, granted},
        {{.body = std::string(2 << 20, ' ') + "{}"}, granted},
        {{.body = R"({"access_token": "other"})", .delivery = HttpAnswer::Delivery::CutBody}, granted},
        {{.body = R"({"error": "denied"})"}, ""},
        {{.body = ""}, ""},
    };
    for (const auto& [answer, token] : tokenAfter) {
        // A successful login comes first in each round, because an earlier case may have cleared
        // the token.
        ASSERT_EQ(LogInAnonymously(), "OK:");
        server.AnswerOnce(TestPlatformServices::kAuthorizeAnonymousPath, answer);
        EXPECT_THAT(LogInAnonymously(), StartsWith("Error:"));
        EXPECT_EQ(SDKAuth::AccessToken(), token);
    }
}

TEST_F(AccountLoginTest, AnAuthorisationThatCannotBeSentFails) {
    // Nothing has been initialised in this fixture. The failure is reported twice, as the return
    // value and through the callback, before the call returns.
    EXPECT_FALSE(SDKAuth::Authorize(Platform::Anonymous, "anonymous", "123456", "key", RecordAnswer()));
    EXPECT_THAT(answers, ElementsAre(StartsWith("Error:")));
}

}  // namespace
