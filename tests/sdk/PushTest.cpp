#include <latch>

#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/dependencies/FirebaseGlobal.h"
#include "sdk/push/SDKPush.h"
#include "tests/support/SdkTest.h"
#include "tests/support/sdk/TestDependencies.h"
#include "tests/support/sdk/TestPush.h"

using Qelt::DependencyStatus;
using Qelt::FirebaseGlobal;
using Qelt::SDKPush;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PushTest : public SdkTest {
protected:
    static constexpr SDKPush::Mode kMode = SDKPush::Mode::FM;

    void Init(bool debugMode = false) { SDKPush::Init(kMode, RecordAnswer(), "", "", debugMode); }

    void EndCheck(std::optional<DependencyStatus> status = DependencyStatus::Available) {
        dependencies.Answer(status);
        RunFrame();
    }

    SDKPush::OnTokenReceived NoteToken(std::string name) {
        return [this, name](const std::any& sender, const Qelt::PushTokenReceivedEventArgs& args) {
            EXPECT_TRUE(OnMainThread());
            EXPECT_EQ(std::any_cast<int>(sender), TestPush::kSender);
            heard.push_back(name + " " + args.Token);
        };
    }

    SDKPush::OnMessageReceived NoteMessage() {
        return [this](const std::any&, const Qelt::PushMessageReceivedEventArgs& args) {
            EXPECT_TRUE(OnMainThread());
            heard.push_back(std::any_cast<const char*>(args.Message));
        };
    }

    void Deliver(const std::string& token) {
        push.SendToken(token);
        RunFrame();
    }

    TestDependencies& dependencies = Install<TestDependencies>();
    TestPush& push = Install<TestPush>();
    std::vector<std::string> heard;
};

TEST_F(PushTest, TheCallbackRunsOnTheMainThreadBeforeTheFirstToken) {
    SDKPush::Init(
        kMode, [&](auto&&...) { push.calls.push_back(OnMainThread() ? "answer" : "elsewhere"); }, "", "", true);
    EndCheck();
    Init();

    EXPECT_THAT(push.calls, ElementsAre("verbose", "answer", "manual", "subscribe", "permission"));
    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_EQ(dependencies.checks, 1);
}

TEST_F(PushTest, TwoInitsDuringOneCheckSubscribeOnce) {
    const SDKPush::OnMessageReceived handler = NoteMessage();
    SDKPush::AddMessageReceived(kMode, handler);
    Init();
    Init();
    EndCheck();
    push.SendMessage("raid");
    RunFrame();
    SDKPush::RemoveMessageReceived(kMode, handler);
    push.SendMessage("unheard");
    RunFrame();

    EXPECT_THAT(answers, ElementsAre("OK:", "OK:"));
    EXPECT_THAT(push.calls, ElementsAre("manual", "subscribe", "permission"));
    EXPECT_THAT(heard, ElementsAre("raid"));
}

TEST_F(PushTest, ATokenIsPassedToTheCurrentHandlersInOrder) {
    Init();
    EndCheck();
    Deliver("dropped");
    const SDKPush::OnTokenReceived twice = NoteToken("a");
    for (const auto& handler : {twice, NoteToken("b"), twice}) SDKPush::AddTokenReceived(kMode, handler);
    Deliver("1");
    SDKPush::RemoveTokenReceived(kMode, twice);
    Deliver("2");

    EXPECT_THAT(heard, ElementsAre("a 1", "b 1", "a 1", "a 2", "b 2"));
}

TEST_F(PushTest, AFailedCheckReportsItsStatusAndTheNextInitRepeatsIt) {
    Init();
    EndCheck(DependencyStatus::UnavailableUpdaterequired);
    Init();
    EndCheck(std::nullopt);
    EXPECT_THAT(push.calls, IsEmpty());
    Init();
    EndCheck();

    EXPECT_THAT(answers, ElementsAre("Error:UnavailableUpdaterequired", "Error:UnavailableOther", "OK:"));
    EXPECT_THAT(log.Errors(), ElementsAre("Could not resolve all Firebase dependencies: UnavailableUpdaterequired",
                                          "Could not resolve all Firebase dependencies: UnavailableOther"));
}

TEST_F(PushTest, AStartThatThrowsIsRepeatedWithoutASecondSubscription) {
    SDKPush::AddTokenReceived(kMode, NoteToken("a"));
    push.permissionThrows = true;
    Init();
    EndCheck();
    push.permissionThrows = false;
    Init();
    EndCheck();
    Deliver("1");

    EXPECT_THAT(answers, ElementsAre("OK:", "Error:Available", "OK:"));
    EXPECT_THAT(log.Errors(),
                ElementsAre("Could not resolve all Firebase dependencies: Available Exception: no activity"));
    EXPECT_THAT(heard, ElementsAre("a 1"));
}

TEST_F(PushTest, AnEditorCallsBackImmediatelyWithoutACheck) {
    Device::Facts().platform = DevicePlatform::MacEditor;
    Init();
    EXPECT_THAT(answers, ElementsAre("OK:"));
    EXPECT_EQ(dependencies.checks, 0);
}

TEST_F(PushTest, AnalyticsAndPushShareOneCheckAndAreCalledBackInOrder) {
    Qelt::SDKAnalytics::Init(Qelt::SDKAnalytics::Mode::Firebase, [&](auto&&...) { answers.push_back("analytics"); },
                             {});
    Init();
    dependencies.Answer(DependencyStatus::Available);
    EXPECT_THAT(answers, IsEmpty());
    RunFrame();

    EXPECT_EQ(dependencies.checks, 1);
    EXPECT_THAT(answers, ElementsAre("analytics", "OK:"));
    EXPECT_TRUE(log.Contains("CheckDependenciesAsync.......IsCheckDependenciesing = True"));
    EXPECT_TRUE(log.Contains("CheckDependenciesAsyncEnd.......Actions Count: 2"));
}

TEST_F(PushTest, ACheckThatCannotStartCallsBackAndBlocksNoLaterOne) {
    struct Broken final : Qelt::DependencyService {
        void Check(Callback<std::optional<DependencyStatus>>) override { throw std::runtime_error("broken check"); }
    };
    Install<Broken>();
    Init();
    Init();
    RunFrame();
    EXPECT_THAT(answers, ElementsAre("Error:UnavailableOther", "Error:UnavailableOther"));
}

TEST_F(PushTest, RetryingAfterEachErrorDoesNotBlockTheFrame) {
    Install<Qelt::DependencyService>();
    int errors = 0;
    SDKPush::InitCallBack tryAgain = [&](auto&&...) {
        if (++errors < 100) SDKPush::Init(kMode, tryAgain, "", "", false);
    };
    SDKPush::Init(kMode, tryAgain, "", "", false);
    RunFrames(3);
    EXPECT_EQ(errors, 3);
}

TEST_F(PushTest, TheMainThreadCanStartACheckWhileTheLastOneWaitsForIt) {
    std::latch serving(1);
    FirebaseGlobal::CheckDependenciesAsync([&](DependencyStatus) { serving.count_down(); });
    Init();

    std::thread checker;
    Qelt::SDKMgr::RunOnMainThread({[&](const std::any&) {
        checker = std::thread([&] { dependencies.Answer(DependencyStatus::Available); });
        serving.wait();
        Init();
    }});
    RunFrame();
    checker.join();
    EndCheck();

    EXPECT_EQ(dependencies.checks, 2);
    EXPECT_THAT(answers, ElementsAre("OK:", "OK:"));
}

}  // namespace
