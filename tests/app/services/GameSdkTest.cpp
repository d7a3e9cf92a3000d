/*
 * Drives the SDK layer against test services and looks at what leaves it: analytics records, login
 * answers, push events, attribution calls and log lines. The fixture runs SdkStart before each
 * test, and a service has to be installed before the Init that should find it. Unless a test
 * replaces the event stream, the records go to a file, from which LastRecord reads; answers
 * collects the texts that callbacks deliver.
 */
#include "app/boot/SdkStart.h"
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/BILog.h"
#include "app/services/SDK.h"
#include "app/services/SDKConfig.h"
#include "base/Strings.h"
#include "engine/device/Device.h"
#include "net/events/EventMgr.h"
#include "net/utilities/NetUtils.h"
#include "sdk/analytics/EventStreamService.h"
#include "tests/support/SdkTest.h"
#include "tests/support/TestFacebook.h"
#include "tests/support/sdk/TestAttribution.h"
#include "tests/support/sdk/TestDependencies.h"
#include "tests/support/sdk/TestPush.h"

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

// Keeps only the data part of each record and never calls the callback, so the sender gets no
// receipt. The list belongs to the creator and must live as long as the stream is used.
class NotingStream final : public Qelt::EventStreamService {
public:
    explicit NotingStream(std::vector<std::string>& records) : records_(records) {}

    void Put(const Record& record, Callback<const Result<Receipt>&>) override { records_.push_back(record.data); }

private:
    std::vector<std::string>& records_;
};

class GameSdkTest : public SdkTest {
protected:
    GameSdkTest() { SdkStart::InitializeSDK({}); }

    /// The stream, the partition key and the data of the last record, separated by "|".
    std::string LastRecord() const {
        const std::string lines = persistentFolder.Read("analytics-events.jsonl");
        // The file holds one JSON object per line. Without the trim, a line break at the end would
        // make the last piece empty.
        const Json record = *Json::Parse(Strings::Split(Strings::Trim(lines), '\n').back());
        return record["stream"].AsString() + "|" + record["partitionKey"].AsString() + "|" + record["data"].AsString();
    }

    void LogIn(SDKLoginType type) {
        const auto note = [this](bool ok, const SDKLoginUserInfo& info, const std::any& userData) {
            // A success is noted as user and token, a failure as its ExtraData. The cast below
            // throws unless the 7 passed to Login comes back as an int.
            answers.push_back(ok ? info.UserId + " " + info.Token : info.ExtraData);
            EXPECT_EQ(std::any_cast<int>(userData), 7);
        };
        SDK::I().Login(type, note, 7);
    }
};

TEST_F(GameSdkTest, AClickRecordHasItsFieldsInOrder) {
    SDK::I().Init();
    // Too large for 32 bits, so the record shows whether the id is cut on its way.
    Logic::LPlayer::I().PlayerID = 5'000'000'000;
    LoginMgr::I().SaveLastLoginServerId(3);
    clock.Advance(1.25);
    BILog::UserClick("Start", "home", "battle", {"a"});

    EXPECT_THAT(LastRecord(),
                testing::StartsWith("bi_client_user_click|Kinesis_user_click|1045|"
                                    "2026-01-01 00:00:01.250000|3|-1|5000000000|(withheld)$(withheld)@0077|ANDROID|"));
    // The nine bars after the argument a belong to unused argument fields, which are written empty
    // so that the record keeps its length.
    EXPECT_THAT(LastRecord(), testing::ContainsRegex(R"(\|[0-9A-F]{32}\|Start\|home\|battle\|\|200\|a\|{9}$)"));
    EXPECT_FALSE(log.Contains(PlatformInfo::I().GetUDID()));
}

TEST_F(GameSdkTest, TheFileContainsNoDeviceIdentifier) {
    SDK::I().Init();
    BILog::UserFte("loading_0", "event");
    for (const std::string& identifier : {PlatformInfo::I().GetAndroidID(), PlatformInfo::I().GetGUID(),
                                          Device::UniqueId(), Qelt::NetUtils::GetMacAddress()}) {
        // An empty identifier is skipped because every text contains the empty string.
        EXPECT_TRUE(identifier.empty() || !Strings::Contains(LastRecord(), identifier)) << identifier;
    }
}

TEST_F(GameSdkTest, AnEventServiceReceivesTheDeviceIdentifier) {
    Qelt::EventStreamService::Replace(std::make_unique<NotingStream>(answers));
    SDK::I().Init();
    BILog::UserClick("Start", "home", "battle");
    // Field 5, counted from 0, is the one that reads (withheld)$(withheld)@0077 in the file.
    EXPECT_EQ(Strings::Split(answers.at(0), '|').at(5), PlatformInfo::I().GetUDID());
}

TEST_F(GameSdkTest, AFirstTimeRecordKeepsItsLengthWithTooManyArguments) {
    SDKConfig::IsDebug = true;
    Device::Facts().reachability = Reachability::LocalNetwork;
    SDK::I().Init();
    BILog::UserFte("loading_0", "event", {"1", "2", "3", "4", "5", "6"});

    const std::string record = LastRecord();
    // The fields are views into record, which therefore has to outlive them. LastRecord puts the
    // stream and the partition key before the 42 data fields, so data field n, counted from 1, is
    // fields[1 + n].
    const std::vector<std::string_view> fields = Strings::Split(record, '|');
    ASSERT_EQ(fields.size(), 2 + 42u);
    EXPECT_EQ(fields[0], "bi_client_test_user_fte");
    EXPECT_EQ(fields[1 + 25], "(withheld)");
    // The sixth argument is dropped and logged instead of lengthening the record.
    EXPECT_THAT(record, EndsWith("|0|0|0|wifi|||1|2|3|4|5|||||"));
    EXPECT_TRUE(log.Contains("打点事件参数过多...."));
    EXPECT_FALSE(log.Contains(Device::UniqueId()));
}

TEST_F(GameSdkTest, EventParametersAreJsonAndReportsCanBeSwitchedOff) {
    SDK::I().Init();
    OrderedMap<std::string, int> parameters;
    // An empty map leaves the parameter field empty instead of writing {}.
    BILog::UserEvent("empty", parameters);
    EXPECT_THAT(LastRecord(), testing::StartsWith("bi_client_user_event|Kinesis_user_event|"));
    EXPECT_THAT(LastRecord(), EndsWith("|empty|||||||||||"));
    parameters["level"] = 4;
    BILog::UserEvent("current_level", parameters);

    // With this flag off none of the three calls writes, so the last record is still that of
    // current_level.
    BILog::IsDebug = false;
    BILog::UserEvent("muted", parameters);
    BILog::UserClick("muted", "", "");
    BILog::UserFte("muted", "");
    EXPECT_THAT(LastRecord(), EndsWith(R"(|current_level|{"level":4}||||||||||)"));
}

TEST_F(GameSdkTest, LoginAsksThePlayerOnlyIfTheRefreshFails) {
    LogIn(SDKLoginType::Unknown);
    LogIn(static_cast<SDKLoginType>(7));
    LogIn(SDKLoginType::Facebook);
    TestFacebook& facebook = TestFacebook::Install();
    LogIn(SDKLoginType::Facebook);
    clock.Advance(7200);
    // Two hours later the login succeeds again, yet facebook.logins keeps its single entry: this
    // one went through the refresh.
    LogIn(SDKLoginType::Facebook);

    EXPECT_THAT(answers, ElementsAre("loginType invalid", "loginType invalid", testing::HasSubstr("not available"),
                                     "outside-user outside-token", "outside-user outside-token"));
    EXPECT_THAT(facebook.logins, ElementsAre(IsEmpty()));
}

TEST_F(GameSdkTest, LogoutSucceedsOnlyWithAProvider) {
    std::vector<bool> outcomes;
    for (const SDKLoginType type : {SDKLoginType::Unknown, SDKLoginType::QQ, SDKLoginType::Facebook}) {
        SDK::I().Logout(type, [&](bool ok) { outcomes.push_back(ok); });
    }
    EXPECT_THAT(outcomes, ElementsAre(false, false, true));
}

TEST_F(GameSdkTest, APushTokenFiresOneEventWhenAServiceIsAvailable) {
    const Callback<EventArgs&> note = [&](EventArgs& args) { answers.push_back(args.Get<std::string>(0)); };
    EventMgr::RegisterEvent(TEventType::SdkPushTokenRefresh, note, "test");
    SDK::I().Init();
    RunFrame();
    EXPECT_TRUE(log.Contains("SDKPush FM Init Faild! e = UnavilableMissing"));

    TestDependencies& dependencies = Install<TestDependencies>();
    TestPush& push = Install<TestPush>();
    SDK::I().Init();
    dependencies.Answer(Qelt::DependencyStatus::Available);
    RunFrame();
    // A further Init must not subscribe a second time, or the token would fire two events. The
    // event comes with the next frame, not from within SendToken.
    SDK::I().Init();
    push.SendToken("push-token");
    EXPECT_THAT(answers, IsEmpty());
    RunFrame();
    EXPECT_THAT(answers, ElementsAre("push-token"));
}

TEST_F(GameSdkTest, AFailedStartIsAnErrorOnlyIfTheServiceExists) {
    SDK::I().Init();
    RunFrame();
    EXPECT_THAT(log.Texts(LogLevel::Warning), testing::Contains(testing::StartsWith("SDKLogin Init Faild! e = ")));
    EXPECT_THAT(log.Errors(), IsEmpty());

    TestDependencies& dependencies = Install<TestDependencies>();
    SDK::I().Init();
    dependencies.Answer(Qelt::DependencyStatus::UnavailableDisabled);
    RunFrame();
    EXPECT_THAT(log.Errors(), ElementsAre("Could not resolve all Firebase dependencies: UnavailableDisabled",
                                          "SDKPush FM Init Faild! e = UnavailableDisabled"));
}

TEST_F(GameSdkTest, StartAndLoginAreReportedToTheAttributionService) {
    TestAttribution& attribution = Install<TestAttribution>();
    // The fixture's start ran before the attribution service was installed, so it is repeated
    // here.
    SdkStart::InitializeSDK({});
    SDK::I().Init();
    SDK::I().TraceLogin();

    EXPECT_THAT(attribution.calls,
                ElementsAre(testing::StartsWith("add callback open_udid="), "start mustertoken0 in SDKRoot",
                            "add callback open_udid=" + PlatformInfo::I().GetUDID(), "track login0"));
    EXPECT_THAT(attribution.configuration.appSecret, testing::Optional(ElementsAre(1, 0, 0, 0, 0)));
}

}  // namespace
