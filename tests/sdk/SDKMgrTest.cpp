#include "sdk/modules/SDKMgr.h"

#include <thread>

#include "engine/loop/Application.h"
#include "sdk/modules/SDKSettings.h"
#include "tests/support/EngineTest.h"

using namespace Qelt;
using testing::ElementsAre;

namespace {

class NotingModule : public SDKBase {
public:
    NotingModule(int order, std::string name, std::vector<std::string>& calls) : SDKBase(order, name), calls_(calls) {
        SDKMgr::RegisterSDK(*this);
    }

    void SDKInit() override { Note("init"); }
    void SDKUpdate() override { Note("update"); }
    void SDKAppPauseChange(bool isPause) override { Note(isPause ? "pause" : "resume"); }
    void SDKRelease() override {
        Note("release");
        SDKMgr::UnRegisterSDK(*this);
    }

private:
    void Note(const std::string& call) { calls_.push_back(call + " " + IdentifyID()); }

    std::vector<std::string>& calls_;
};

class SDKMgrTest : public EngineTest {
protected:
    void Queue(std::function<void()> action) {
        SDKMgr::RunOnMainThread({[action](const std::any&) { action(); }});
    }

    std::vector<std::string> calls;
};

TEST_F(SDKMgrTest, UpdatesModulesInOrderAndReleasesThemInReverse) {
    NotingModule share(8, "share", calls), login(1, "login", calls);
    EXPECT_FALSE(SDKMgr::RegisterSDK(login));
    SDKMgr::Init();
    Queue([&] { calls.push_back("action"); });
    RunFrame();
    Application::SetPaused(true);
    SDKMgr::Release();

    EXPECT_THAT(calls, ElementsAre("init login", "init share", "update login", "update share", "action", "pause login",
                                   "pause share", "release share", "release login"));
    EXPECT_THAT(log.Errors(), ElementsAre("RegisterSDK BaseSDK [login] Aready Registered!"));
    EXPECT_TRUE(log.Contains("SDKMgr InitContext Faild! context == null!"));
}

TEST_F(SDKMgrTest, AModuleThatUnregistersDuringACallHidesItFromNoOther) {
    struct LeavingModule : NotingModule {
        using NotingModule::NotingModule;
        void SDKAppPauseChange(bool isPause) override {
            NotingModule::SDKAppPauseChange(isPause);
            SDKMgr::UnRegisterSDK(*this);
        }
    };
    LeavingModule first(1, "first", calls);
    NotingModule second(2, "second", calls);
    SDKMgr::AppPauseChange(true);
    SDKMgr::AppPauseChange(false);
    EXPECT_THAT(calls, ElementsAre("pause first", "pause second", "resume second"));
}

TEST_F(SDKMgrTest, AfterAnExceptionTheRemainingActionsRunInTheNextFrame) {
    SDKMgr::Init();
    SDKMgr::Init();
    Queue([] { throw std::runtime_error("broken action"); });
    SDKMgr::RunOnMainThread({});
    Queue([&] { Queue([&] { calls.push_back("nested"); }); });

    RunFrame();
    EXPECT_TRUE(log.Contains("broken action"));
    EXPECT_THAT(calls, ElementsAre());
    RunFrame();
    EXPECT_THAT(calls, ElementsAre("nested"));
}

TEST_F(SDKMgrTest, ActionsQueuedByAnotherThreadDuringAnUpdateRunInTheNextOne) {
    Queue([&] { std::thread([&] { Queue([&] { calls.push_back(OnMainThread() ? "main" : "other"); }); }).join(); });
    SDKMgr::Update();
    EXPECT_THAT(calls, ElementsAre());
    SDKMgr::Update();
    EXPECT_THAT(calls, ElementsAre("main"));
}

TEST_F(SDKMgrTest, SettingsAreLoadedFromTheirAssetAndReportOnlyChanges) {
    AddContent("Assets/Framework/SDKConfig/Resources/SDKSettings.asset", R"({"type": "SDKSettings", "fields":
        {"mMacroNodeList": [{"macroRoots": [{"macros": [{"macro": "PUSH", "subMacros": [{"value": true}]}]}]}]}})");
    const SDKMacro macro = SDKSettings::MacroNodeList().at(0).macroRoots.at(0).macros.at(0);
    EXPECT_EQ(macro.macro, "PUSH");
    EXPECT_TRUE(macro.subMacros.at(0).value);

    int changes = 0;
    SDKSettings::RegisterChangeEventCallback([&] {
        ++changes;
        SDKSettings::SetMacroNodeList({});
    });
    SDKSettings::SetApplyMacroAfterChange(false);
    EXPECT_EQ(changes, 0);
    SDKSettings::SetApplyMacroAfterChange(true);
    EXPECT_EQ(changes, 1);
}

}  // namespace
