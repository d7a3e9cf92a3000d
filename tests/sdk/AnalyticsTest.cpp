/*
 * Checks how analytics calls are routed by mode to a record file, to a mobile analytics service
 * or, where a mode has no provider, to nothing. The tests look at the callback answers, the log
 * and the output itself, which is either the file's text or the list of noted calls. In Kinesis
 * mode an event that comes before a successful Init ends as an error in the log.
 */
#include "sdk/analytics/EventStreamService.h"
#include "sdk/analytics/MobileAnalyticsService.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "tests/support/SdkTest.h"

using namespace Qelt;
using Analytics::Mode;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr char kRecordFile[] = "analytics-events.jsonl";

class NotingMobileAnalytics final : public MobileAnalyticsService {
public:
    // The list belongs to the test, because the service itself is handed over to Replace and the
    // test keeps no pointer to it.
    explicit NotingMobileAnalytics(std::vector<std::string>& calls) : calls_(calls) {}

    bool Open(const IdentityPool& pool, const std::string& appId) override {
        calls_.push_back(appId + " " + pool.identityRegion + " " + pool.serviceRegion);
        return true;
    }

    void Record(const std::string& eventType, const Attributes& attributes) override {
        calls_.push_back(eventType);
        // Attributes are appended to the entry just pushed, so one event stays one entry, such as
        // "speed value=1.5".
        for (const auto& [name, value] : attributes) calls_.back() += " " + name + "=" + value;
    }

private:
    std::vector<std::string>& calls_;
};

class AnalyticsTest : public SdkTest {};

TEST_F(AnalyticsTest, StreamRecordsAreWrittenToAFileAndNotReportedAsSent) {
    SDKAnalytics::Init(Mode::Kinesis, RecordAnswer(), {.first = "pool", .second = "region", .debugMode = true});
    // The line break in the data has to be escaped, since the file holds one JSON record per line.
    SDKAnalytics::TraceEventS(Mode::Kinesis, "key", "clicks", "udid-5|two\nlines");
    SDKAnalytics::TraceEventI(Mode::Kinesis, "key", "levels", 7);
    // With only a name, the name becomes the partition key, the stream is "default" and the data
    // is empty.
    SDKAnalytics::TraceEvent(Mode::Kinesis, "bare");

    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_EQ(persistentFolder.Read(kRecordFile),
              R"({"stream":"clicks","partitionKey":"key","data":"udid-5|two\nlines"})"
              "\n"
              R"({"stream":"levels","partitionKey":"key","data":"7"})"
              "\n"
              R"({"stream":"default","partitionKey":"bare","data":""})"
              "\n");
    EXPECT_TRUE(log.Contains("Analytics events are not sent"));
    EXPECT_FALSE(log.Contains("Successfully"));
    EXPECT_FALSE(log.Contains("udid-5"));
}

TEST_F(AnalyticsTest, TheRecordFileHasALimitedSize) {
    // The file starts out full. A result beginning with "{" instead of "x" shows that the old
    // content was dropped rather than extended.
    persistentFolder.Write(kRecordFile, std::string(EventStreamService::kMaxFileSize, 'x'));
    SDKAnalytics::Init(Mode::Kinesis, {}, {.first = "pool", .second = "region"});
    SDKAnalytics::TraceEvent(Mode::Kinesis, "bare");
    EXPECT_THAT(persistentFolder.Read(kRecordFile), testing::StartsWith("{"));
}

TEST_F(AnalyticsTest, AFailedInitIsLoggedOnlyIfThereIsACallback) {
    // This Init lacks its first argument but has no callback, so it adds nothing to the log. The
    // next two have one and log their reasons: a missing region, then "a;b;c" with three parts.
    SDKAnalytics::Init(Mode::Kinesis, {}, {.second = "region"});
    SDKAnalytics::Init(Mode::Kinesis, RecordAnswer(), {.first = "pool"});
    SDKAnalytics::Init(Mode::Kinesis, RecordAnswer(), {.first = "pool", .second = "a;b;c"});
    SDKAnalytics::TraceEvent(Mode::Kinesis, "early");

    EXPECT_THAT(answers, ElementsAre("Error:", "Error:"));
    EXPECT_THAT(log.Errors(), ElementsAre("Some Param is Null!", "regs == null || regs.Length != 2!",
                                          "TraceEventKinesis name: early Kinesis not init?"));
}

TEST_F(AnalyticsTest, AModeWithoutAProviderLogsOnlyInAnEditor) {
    SDKAnalytics::Init(Mode::AppsFlyer, RecordAnswer(), {});
    EXPECT_THAT(answers, IsEmpty());
    EXPECT_EQ(SDKAnalytics::GetADID(Mode::AppsFlyer), std::nullopt);

    Device::Facts().platform = DevicePlatform::WindowsEditor;
    SDKAnalytics::Init(Mode::AppsFlyer, RecordAnswer(), {});
    // Kinesis was not initialised here either, yet in an editor the event is dropped without the
    // error seen in the test above.
    SDKAnalytics::TraceEvent(Mode::Kinesis, "dropped");
    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_EQ(SDKAnalytics::GetADID(Mode::AppsFlyer), "");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(AnalyticsTest, CustomEventsContainTheirParametersAsTexts) {
    const Analytics::InitArguments arguments = {.first = "pool", .second = "app", .third = "west;east"};
    // No service is installed yet, so this attempt answers "Error:". The same arguments succeed
    // once the noting service is in place.
    SDKAnalytics::Init(Mode::AWS, RecordAnswer(), arguments);
    std::vector<std::string> calls;
    MobileAnalyticsService::Replace(std::make_unique<NotingMobileAnalytics>(calls));
    SDKAnalytics::Init(Mode::AWS, RecordAnswer(), arguments);
    SDKAnalytics::TraceEventD(Mode::AWS, "speed", "value", 1.5);
    // An empty parameter name drops the value, and the event is recorded with its name alone.
    SDKAnalytics::TraceEventS(Mode::AWS, "nameless", "", "lost");
    // VType selects the field to read: 2 takes ValueL and 4 takes ValueS, while 5 matches no type
    // and is skipped. The number needs more than 32 bits, so a narrowing on the way would show.
    SDKAnalytics::TraceEventList(Mode::AWS, "list",
                                 {{.VType = 2, .ParameterName = "long", .ValueL = 5'000'000'000},
                                  {.VType = 5, .ParameterName = "unknown"},
                                  {.VType = 4, .ParameterName = "text", .ValueS = "x"}});

    EXPECT_THAT(answers, ElementsAre("Error:", "OK:"));
    EXPECT_THAT(calls, ElementsAre("app west east", "speed value=1.5", "nameless", "list long=5000000000 text=x"));
}

}  // namespace
