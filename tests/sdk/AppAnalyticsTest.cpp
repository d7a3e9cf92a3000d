/*
 * Checks that typed analytics calls reach the app analytics service with their types intact, and
 * that crash reporting is configured in a fixed order. The noting services turn each call into a
 * text, so one comparison covers names, types, values and order. Analytics calls take effect only
 * after a dependency check has succeeded; those made earlier are ignored without an error.
 */
#include "sdk/analytics/AppAnalyticsService.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/crashes/CrashReportService.h"
#include "tests/support/SdkTest.h"
#include "tests/support/sdk/TestDependencies.h"

using Qelt::SDKAnalytics;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NotingAppAnalytics final : Qelt::AppAnalyticsService {
    void LogEvent(const std::string& name, const std::vector<Parameter>& parameters) override {
        // The labels must keep the order of the alternatives in the parameter's variant, because
        // value.index() picks one: index 1 gives "long".
        constexpr const char* kTypes[] = {"int", "long", "double", "text"};
        calls.push_back(name);
        for (const auto& [parameter, value] : parameters) {
            // The generic lambda is instantiated for each alternative, so the value is formatted
            // as the type it is held in.
            const std::string text = std::visit([](const auto& held) { return ToText(held); }, value);
            calls.back() += Format(" {0}={1}:{2}", parameter, kTypes[value.index()], text);
        }
    }

    void ResetData() override { calls.push_back("reset"); }
    void SetCollectionEnabled(bool enabled) override { calls.push_back(Format("collect {0}", enabled)); }
    void SetMinimumSessionDuration(std::chrono::milliseconds t) override {
        // The count is in milliseconds whatever unit the caller used: seconds(1) converts
        // implicitly and is noted as "least 1000".
        calls.push_back(Format("least {0}", t.count()));
    }
    void SetSessionTimeoutDuration(std::chrono::milliseconds t) override {
        calls.push_back(Format("timeout {0}", t.count()));
    }
    void SetUserId(const std::string& userId) override { calls.push_back("user " + userId); }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        calls.push_back(name + "=" + value);
    }

    std::vector<std::string> calls;
};

struct NotingCrashReports final : Qelt::CrashReportService {
    void SetDebugOutput(bool enabled) override { calls.push_back(Format("debug {0}", enabled)); }
    void SetDefaults(const Defaults& defaults) override { calls.push_back("version " + defaults.appVersion); }
    void ReportLogFrom(LogLevel level) override { calls.emplace_back(Log::LevelName(level)); }
    void Start(const std::string& appId) override { calls.push_back("start " + appId); }
    void ReportUncaughtExceptions() override { calls.push_back("uncaught"); }

    std::vector<std::string> calls;
};

class AppAnalyticsTest : public SdkTest {
protected:
    static constexpr SDKAnalytics::Mode kMode = SDKAnalytics::Mode::Firebase;

    // Makes the same calls before and after the check, so a test can tell ignored calls from
    // forwarded ones. The expected texts rely on this order.
    static void CallEverything() {
        SDKAnalytics::TraceEvent(kMode, "bare");
        SDKAnalytics::TraceEventI(kMode, "one", "i", 7);
        SDKAnalytics::TraceEventL(kMode, "one", "l", 5'000'000'000);
        SDKAnalytics::TraceEventD(kMode, "one", "d", 1.5);
        SDKAnalytics::TraceEventS(kMode, "one", "s", "x");
        // VType 1 to 4 select ValueI, ValueL, ValueD and ValueS. Type 0 matches none of them, so
        // five entries arrive as four parameters. The different values 1 to 4 would reveal a
        // mixed-up field.
        SDKAnalytics::TraceEventList(kMode, "list",
                                     {{.VType = 1, .ParameterName = "i", .ValueI = 1},
                                      {.VType = 0, .ParameterName = "unknown"},
                                      {.VType = 2, .ParameterName = "l", .ValueL = 2},
                                      {.VType = 3, .ParameterName = "d", .ValueD = 3},
                                      {.VType = 4, .ParameterName = "s", .ValueS = "4"}});
        SDKAnalytics::ResetAnalyticsData(kMode);
        SDKAnalytics::SetAnalyticsCollectionEnabled(kMode, false);
        SDKAnalytics::SetMinimumSessionDuration(kMode, std::chrono::seconds(1));
        SDKAnalytics::SetSessionTimeoutDuration(kMode, std::chrono::seconds(2));
        SDKAnalytics::SetUserId(kMode, "me");
        SDKAnalytics::SetUserProperty(kMode, "camp", "blue");
    }

    // Runs while the fixture is constructed, after the SdkTest base, so a noting service is in
    // place before each test body begins.
    NotingAppAnalytics& service = Install<NotingAppAnalytics>();
};

TEST_F(AppAnalyticsTest, MissingServicesLogAWarningAndIgnoreCalls) {
    SDKAnalytics::Init(kMode, RecordAnswer(), {});
    // The answer is examined only after a frame, so the test also holds if it is delivered from
    // the frame loop.
    RunFrame();
    CallEverything();

    EXPECT_THAT(answers, ElementsAre("Error:UnavilableMissing"));
    EXPECT_THAT(log.Texts(LogLevel::Warning),
                ElementsAre("Could not resolve all Firebase dependencies: UnavilableMissing"));
    // Missing services count as a warning, not as an error, and the calls made afterwards add no
    // errors of their own.
    EXPECT_THAT(log.Errors(), IsEmpty());
    EXPECT_THAT(service.calls, IsEmpty());
}

TEST_F(AppAnalyticsTest, CallsKeepTheirTypesAfterASuccessfulCheck) {
    TestDependencies& dependencies = Install<TestDependencies>();
    SDKAnalytics::Init(kMode, RecordAnswer(), {});
    // The check has not been answered yet, so this round leaves no trace: the expected list below
    // holds a single set of calls, from the second round.
    CallEverything();
    dependencies.Answer(Qelt::DependencyStatus::Available);
    RunFrame();
    // A repeated Init after a successful check answers as well, which accounts for the second
    // "OK:".
    SDKAnalytics::Init(kMode, RecordAnswer(), {});
    CallEverything();

    EXPECT_THAT(answers, ElementsAre("OK:", "OK:"));
    EXPECT_THAT(service.calls, ElementsAre("bare", "one i=int:7", "one l=long:5000000000", "one d=double:1.5",
                                           "one s=text:x", "list i=long:1 l=long:2 d=double:3 s=text:4", "reset",
                                           "collect False", "least 1000", "timeout 2000", "user me", "camp=blue"));
}

TEST_F(AppAnalyticsTest, CrashReportsAreConfiguredBeforeTheStartAndCallNoCallback) {
    NotingCrashReports& reports = Install<NotingCrashReports>();
    Device::Facts().appVersion = "2.5";
    // The debugMode flag does not reach the crash reporter: it is true here, yet "debug False" is
    // expected.
    SDKAnalytics::Init(SDKAnalytics::Mode::Bugly, RecordAnswer(), {.first = "00ff00ff00", .debugMode = true});
    // Defaults and log level have to be set before the start, so that the reporter begins with
    // them. Uncaught exceptions are hooked up only after it.
    EXPECT_THAT(reports.calls, ElementsAre("debug False", "version 2.5", "Error", "start 00ff00ff00", "uncaught"));

    SDKAnalytics::Init(SDKAnalytics::Mode::Bugly, RecordAnswer(), {.first = "00ff00ff00"});
    RunFrame();
    // Completion is logged at error level, and two Inits leave a single entry.
    EXPECT_THAT(log.Errors(), ElementsAre(" Init bugly sdk done "));
    EXPECT_THAT(answers, IsEmpty());
}

}  // namespace
