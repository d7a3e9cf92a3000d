/*
 * Checks the attribution mode of the analytics calls against a test service. Init fills a
 * configuration and starts the service once; from then on calls are forwarded with their values as
 * texts, while earlier ones are only logged. Reports travel the other way, from the service
 * through a frame of the main loop into a file of eight lines, into which the next report is
 * merged.
 */
#include "engine/device/SharedLibrary.h"
#include "engine/loop/Application.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "tests/support/SdkTest.h"
#include "tests/support/sdk/TestAttribution.h"

using Qelt::AttributionService;
using Qelt::SDKAnalytics;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AttributionTest : public SdkTest {
protected:
    static constexpr SDKAnalytics::Mode kMode = SDKAnalytics::Mode::Adjust;
    static constexpr char kFile[] = "adjustattributioninfo.info";

    // Installs the service before Init, because Init without one answers with an error. The
    // returned reference lets a test read the configuration and calls that result, or send a
    // report.
    TestAttribution& Start(bool debugMode = false, std::vector<std::string> secret = {}) {
        TestAttribution& service = Install<TestAttribution>();
        SDKAnalytics::Init(kMode, RecordAnswer(), {.first = "token", .debugMode = debugMode, .extraInitArgs = secret});
        return service;
    }

    /// Returns the ADID.
    std::string CallEverything() {
        SDKAnalytics::TraceEvent(kMode, "login0");
        // The values are recognisable texts, so a test can see whether they reach the service or
        // leak into the log.
        SDKAnalytics::AddSessionPartnerParameter(kMode, "a", "secret-1");
        SDKAnalytics::AddSessionCallbackParameter(kMode, "b", "secret-2");
        SDKAnalytics::RemoveSessionPartnerParameter(kMode, "c");
        SDKAnalytics::RemoveSessionCallbackParameter(kMode, "d");
        SDKAnalytics::ResetSessionPartnerParameters(kMode);
        SDKAnalytics::ResetSessionCallbackParameters(kMode);
        // Pausing goes through the application, not the analytics calls, so the service is told
        // only if the start has subscribed it. Before the start these two lines leave neither a
        // call nor a log entry.
        Application::SetPaused(true);
        Application::SetPaused(false);
        // value() throws on an empty optional, so this also requires the mode to have an ADID,
        // even if it is an empty text.
        return SDKAnalytics::GetADID(kMode).value();
    }

    static Qelt::AdjustAttributionInfo ReportOf(std::string network, std::string campaign) {
        // Network and campaign are the second and fourth of the eight fields, matching their lines
        // in the file. An empty field means that the report says nothing about it.
        return {"", network, "", campaign, "", "", "", ""};
    }
};

TEST_F(AttributionTest, WithoutAServiceInitFailsAndLaterCallsDoNothing) {
    SDKAnalytics::Init(kMode, RecordAnswer(), {.first = "token"});
    EXPECT_EQ(CallEverything(), "");
    EXPECT_THAT(answers, ElementsAre(std::string("Error:") + Qelt::kServiceNotAvailable));
    // A missing service keeps later calls silent, unlike an installed service that was not
    // started, where each call logs an error.
    EXPECT_THAT(log.Messages(), IsEmpty());
}

TEST_F(AttributionTest, CallsBeforeTheStartAreLoggedWithoutTheirValues) {
    TestAttribution& service = Install<TestAttribution>();
    EXPECT_EQ(CallEverything(), "");
    EXPECT_THAT(service.calls, IsEmpty());
    // Keys may appear in the log but values are withheld, since a partner or callback value can be
    // private.
    EXPECT_THAT(log.Errors(),
                ElementsAre("!AdjustInited TraceEventAdjust name: login0 Adjust not init?",
                            "!AdjustInited AddSessionPartnerParameter key: a value: (withheld)",
                            "!AdjustInited AddSessionCallbackParameter key: b value: (withheld)",
                            "!AdjustInited RemoveSessionPartnerParameter key: c",
                            "!AdjustInited RemoveSessionCallbackParameter key: d",
                            "!AdjustInited ResetSessionPartnerParameters....",
                            "!AdjustInited ResetSessionCallbackParameters....", "!AdjustInited GetADID...."));
}

TEST_F(AttributionTest, StartsOnceWithTheDeviceIdAndThenForwardsAllCalls) {
    // The first five texts form the secret and the sixth is ignored. 4000000000 does not fit a
    // signed 32-bit integer, so the parsing needs a wider or unsigned type.
    TestAttribution& service = Start(false, {"1", "2", "3", "4", "4000000000", "ignored"});
    // This Init still answers "OK:", but the service starts only once and the token "other" is
    // never used.
    SDKAnalytics::Init(kMode, RecordAnswer(), {.first = "other"});
    EXPECT_EQ(CallEverything(), "adid-7");

    EXPECT_THAT(answers, ElementsAre("OK:", "OK:"));
    // The device id is added as a callback parameter ahead of the start, so it is already set when
    // the service begins.
    EXPECT_THAT(service.calls,
                ElementsAre("add callback open_udid=" + Zorv::Foundation::OpenUUIDs().front(), "start token in SDKRoot",
                            "track login0", "add partner a=secret-1", "add callback b=secret-2", "remove partner c",
                            "remove callback d", "reset partner", "reset callback", "pause", "resume"));
    EXPECT_THAT(service.configuration.appSecret, testing::Optional(ElementsAre(1, 2, 3, 4, 4'000'000'000)));
    EXPECT_EQ(service.configuration.environment, AttributionService::Environment::Production);
    EXPECT_EQ(service.configuration.logging, AttributionService::Logging::Suppress);
    EXPECT_TRUE(service.configuration.maySuppressLogging);
}

TEST_F(AttributionTest, DebugModeUsesTheSandboxAndAShortSecretIsIgnored) {
    // Four numbers are one short of a secret, so it stays unset as a whole instead of being partly
    // filled.
    const AttributionService::Configuration& configuration = Start(true, {"1", "2", "3", "4"}).configuration;
    EXPECT_EQ(configuration.environment, AttributionService::Environment::Sandbox);
    EXPECT_EQ(configuration.logging, AttributionService::Logging::Verbose);
    EXPECT_FALSE(configuration.maySuppressLogging);
    EXPECT_FALSE(configuration.appSecret);
}

TEST_F(AttributionTest, NeitherAMalformedSecretNorAMissingLibraryStopsTheStart) {
    // This folder holds no library, so no device id can be read. The start goes ahead without the
    // open_udid parameter.
    SharedLibrary::SetFolder(persistentFolder.Path());
    // The "x" is not a number and invalidates the whole secret, although the other four texts are
    // valid.
    TestAttribution& service = Start(false, {"1", "2", "x", "4", "5"});
    EXPECT_THAT(service.calls, ElementsAre("start token in SDKRoot"));
    EXPECT_FALSE(service.configuration.appSecret);
    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(AttributionTest, ValuesOfAllTypesAreSentAsTexts) {
    TestAttribution& service = Start();
    // Removes the entries made by the start, leaving only the events below.
    service.calls.clear();
    SDKAnalytics::TraceEventL(kMode, "gold", "amount", 5'000'000'000);
    SDKAnalytics::TraceEventS(kMode, "camp", "name", "blue");
    SDKAnalytics::TraceEventI(kMode, "bare", "", 7);
    SDKAnalytics::TraceEventList(kMode, "list",
                                 {{.VType = 4, .ParameterName = "text", .ValueS = "x"},
                                  {.VType = 9, .ParameterName = "unknown"},
                                  {.VType = 3, .ParameterName = "share", .ValueD = 0.5}});
    EXPECT_THAT(service.calls, ElementsAre("track gold amount=5000000000", "track camp name=blue", "track bare",
                                           "track list text=x share=0.5"));
}

TEST_F(AttributionTest, AReportIsStoredOnTheMainThreadIfItChangesAnything) {
    TestAttribution& service = Start();
    service.Report(ReportOf("two\nlines", "spring"));
    // Nothing is written while the service is reporting; the file appears once the main thread has
    // run a frame.
    EXPECT_EQ(persistentFolder.Read(kFile), "");
    RunFrame();
    // Each field takes exactly one line, so a line break inside a value becomes a space; otherwise
    // the following fields would shift. Empty fields are written as "empty".
    EXPECT_EQ(persistentFolder.Read(kFile), "empty\ntwo lines\nempty\nspring\nempty\nempty\nempty\nempty\n");

    // The marker text reveals a second write. The report repeats the stored network once its line
    // break is replaced, and its empty campaign leaves "spring" alone, so nothing changes and the
    // marker survives.
    persistentFolder.Write(kFile, "untouched");
    service.Report(ReportOf("two\nlines", ""));
    RunFrame();
    EXPECT_EQ(persistentFolder.Read(kFile), "untouched");
}

TEST_F(AttributionTest, TheNextReportIsMergedIntoTheStoredAttribution) {
    persistentFolder.Write(kFile, "1\n2\n3\n4\n5\n6\n7\n8\n9\n");
    Start().Report(ReportOf("new", ""));
    RunFrame();
    EXPECT_EQ(persistentFolder.Read(kFile), "1\nnew\n3\n4\n5\n6\n7\n8\n");
}

TEST(AttributionInfoTest, ReadsEightLinesOrNone) {
    Qelt::AdjustAttributionInfo info;
    // Without a final line break there are only seven pieces, so nothing is taken over. The break
    // added below creates an empty eighth piece, which is enough.
    info.ReadLines("1\n2\n3\n4\n5\n6\n7");
    EXPECT_EQ(info, Qelt::AdjustAttributionInfo());
    info.ReadLines("1\n2\n3\n4\n5\n6\n7\n");
    EXPECT_EQ(info.trackerName, "7");
    EXPECT_EQ(info.trackerToken, "");
}

}  // namespace
