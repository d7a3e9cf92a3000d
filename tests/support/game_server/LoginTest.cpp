/*
 * Builds a small start scene by hand, with the start-up hooks run before and after it, and then
 * lets a component call Main in each frame, so that tests play logins of the real client against a
 * server on loopback. What happened is read from the outside: the stages from log lines, and
 * failures from the message boxes on the screen. Helpers that wait do so by running frames until a
 * condition holds.
 */
#include "tests/support/game_server/LoginTest.h"

#include "app/boot/Main.h"
#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoGateway.h"
#include "core/BuildConfig.h"
#include "core/MainConfig.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/loop/StartupHook.h"
#include "net/link/GameServer.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/modules/SDKMgr.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/game_server/SettleLink.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/WndMgr.h"

using UI::UIMsgBox;

namespace {

constexpr double kLongFrameSeconds = 0.25;
// At 0.25 seconds a frame, 16 frames let at most 4 seconds of game time pass between two waits for
// the server.
constexpr int kFramesBetweenSettling = 16;

class MainPump final : public Component {
    void EachFrame() override { Main::Update(); }
    void LateInFrame() override { Main::LateUpdate(); }
};

}  // namespace

LoginTest::LoginTest() : UiTest(90, 160) {
    EXPECT_TRUE(BuildConfig::Set(Json::Members{{"server_public_key", TestGameServer::PublicKey()}}));
    StartupHook::RunAll(StartupHook::Moment::BeforeFirstScene);
    OpenShippedBundles();
    DestroyNow(&pointerSystem->Owner());
    Build(R"({"tag": "MainCamera", "components": {"Camera": {"depth": -1, "layerMask": 0}}})");
    Build(R"({"name": "Logo", "children": [{"name": "Demo", "children": [
        {"name": "FakeWarCamera", "components": {"Camera": {"depth": -2, "layerMask": 0}}}]}]})");
    Build(R"({"components": {"MainConfig": {"developerModel": false}}})")->AddComponent<MainPump>();
    loadingScreen_ = Build(R"({"include": "Assets/UI/Loading/LogoLoading.prefab"})");
    StartupHook::RunAll(StartupHook::Moment::AfterFirstScene);

    Qelt::SDKMgr::Init();
    Qelt::SDKAnalytics::Init(Qelt::SDKAnalytics::Mode::Adjust, {}, {});
    Qelt::Entrance::SetEntranceInfo("gate_addr", Format("127.0.0.1:{0}", port));
    Qelt::Entrance::SetEntranceInfo("client_ip", "127.0.0.1");
    Main::Init();
    RunFrame();
    // Drops the warnings of the start, so that StagesRun reports only stages prepared after the
    // constructor.
    log.Clear();
}

void LoginTest::Start() {
    LoginMgr::IS_START_GAME_LOGIN = true;
    LoginMgr::I().Init();
    GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
}

bool LoginTest::StartAndPlay() {
    Start();
    return Reaches<GSDemoGamePlay>();
}

// Reads the stages from the warnings in the log: "GSStage-Prepare:GSDemoGamePlay" yields
// "GSDemoGamePlay". A stage that is prepared twice is listed twice.
std::vector<std::string> LoginTest::StagesRun() const {
    constexpr std::string_view kPrefix = "GSStage-Prepare:";
    std::vector<std::string> stages;
    for (const std::string& line : log.Texts(LogLevel::Warning)) {
        if (line.starts_with(kPrefix)) stages.push_back(line.substr(kPrefix.size()));
    }
    return stages;
}

bool LoginTest::Settle() {
    return SettleLink(*server, [&](const auto& condition) { return RunUntil(condition); });
}

void LoginTest::Pass(double seconds) {
    for (int frame = 1; frame * kLongFrameSeconds <= seconds; ++frame) {
        clock.Advance(kLongFrameSeconds - kFrameSeconds);
        RunFrame();
        // True on each 16th frame and on the last one. For 10 seconds, which are 40 frames, these
        // are the frames 16, 32 and 40.
        const bool isDue = frame % kFramesBetweenSettling == 0 || (frame + 1) * kLongFrameSeconds > seconds;
        if (isDue && GSSwitchMgr::IsCurrentStageGamePlay() && GameServer::IsConnected()) {
            ASSERT_TRUE(Settle());
        }
    }
}

// The disconnect box is looked up first, so it is the one returned if both boxes are showing.
Ref<UIMsgBox> LoginTest::OpenBox() {
    for (const char* name : {"UIMsgBox.BoxNetDisconnect", "UIMsgBox"}) {
        const Ref<UIMsgBox> box = UI::WndMgr::Get<UIMsgBox>(name);
        if (box && box->IsShow()) return box;
    }
    return nullptr;
}

bool LoginTest::BoxOpens() {
    return RunUntil([] { return static_cast<bool>(OpenBox()); });
}

std::string LoginTest::AnswerBox() {
    if (!BoxOpens()) throw std::runtime_error("No message box opens");
    Pass(1);
    // Looked up again, because frames have run since the box opened. The text is copied before the
    // tap, so it does not depend on what the tap does to the box.
    const Ref<UIMsgBox> box = OpenBox();
    const std::string text = dynamic_cast<UI::UIMsgBoxInitData&>(*box->InitData).Content;
    Tap(box->gameObject()->Find("CentreOther/Board/Content/ButtonGroup/BtnBlueM1"));
    return text;
}

std::string LoginTest::DisconnectText() {
    return Qelt::Localization::LocalizationMgr::Get("LC_MENU_server_disconnected_desc");
}
