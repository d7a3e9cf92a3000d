/*
 * Loads the boot scene under various configurations and follows the start through to the home
 * screen, or to the error shown when no server can be found. Time passes only as the tests run
 * frames or move the clock, which lets them check retries, pauses and timers at exact moments.
 * Starting, stopping and starting again all happen within one process, so state left behind by an
 * earlier run would show up in a later one.
 */
#include "app/boot/BootObject.h"

#include "app/boot/Main.h"
#include "app/config/AppInfos.h"
#include "app/loading/LogoLoading.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSSwitchMgr.h"
#include "battle/units/TActor.h"
#include "core/BuildConfig.h"
#include "core/entrance/Entrance.h"
#include "core/resources/ResourceMgr.h"
#include "engine/audio/SoundSource.h"
#include "engine/device/Device.h"
#include "engine/loop/Application.h"
#include "engine/loop/StartupHook.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "foundation/frame/NTimer.h"
#include "game/board/InputMgr.h"
#include "game/idle/FakeWarManage.h"
#include "net/events/EventMgr.h"
#include "tests/support/EngineTest.h"
#include "ui/panels/WndMgr.h"

namespace {

using Game::Sprite::FakeWar::FakeWarManage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;
using testing::SizeIs;

class BootObjectTest : public EngineTest {
protected:
    static void Boot(const char* configuration) {
        // The configuration has to be set before the scene is loaded, since the boot object starts
        // working with it then.
        ASSERT_EQ(BuildConfig::Set(*Json::Parse(configuration)).Error(), "");
        AppInfos::CheckInstance();
        ASSERT_EQ(Scenes::Load("Boot", SceneMode::Additive).Error(), "");
    }

    void BootOffline() {
        Boot(R"({"boot": "demo", "isNoNet": true, "isEntrance": false})");
        ASSERT_TRUE(RunUntil(Main::Inited));
    }

    // Each attempt leaves one such entry in the log, so counting them gives the number of
    // attempts.
    int FailedAttempts() const { return log.Count("IlvoReq: "); }
    static bool ShowsNetworkError() { return bool(Scenes::Find("LogoLoading/NetworkErrorMark")); }
};

TEST_F(BootObjectTest, WithoutAnEntranceTheBootShowsAnErrorAndPausesAfterEverySecondAttempt) {
    Boot("{}");
    RunSeconds(3);
    EXPECT_EQ(FailedAttempts(), 1);
    EXPECT_FALSE(ShowsNetworkError());
    EXPECT_EQ(LogoLoading::Label(), "Looking for the servers...");

    // The seconds add up: the second attempt has failed by 8 s, the third by 12 s and the fourth
    // by 14 s. The mark appears after the second and fourth and is gone again after the third.
    for (const auto& [seconds, attempts, marked] : {std::tuple(5, 2, true), {4, 3, false}, {2, 4, true}}) {
        RunSeconds(seconds);
        EXPECT_EQ(FailedAttempts(), attempts);
        EXPECT_EQ(ShowsNetworkError(), marked);
        EXPECT_EQ(LogoLoading::Label(), "No server is configured for this game.");
    }
    EXPECT_FALSE(Main::Inited());
    EXPECT_EQ(Application::FrameCap(), 45);
}

TEST_F(BootObjectTest, TheLoadingScreenUsesThePlayersLanguageBeforeContentIsLoaded) {
    Settings::SetString("LOCALIZATION_LANGUAGE_PLAYER_SETTING", "ChCfg");
    Boot("{}");
    RunSeconds(3);
    EXPECT_EQ(LogoLoading::Label(), "正在寻找服务器……");
}

TEST_F(BootObjectTest, IdentifiersAreStoredOnceAndNeverLogged) {
    // An identifier that is already stored has to survive the boot, while the missing ones are
    // filled in.
    Settings::SetString("player_android_id", "kept");
    Device::Facts().advertisingId = AdvertisingId{.id = "advert-4711"};
    BootOffline();

    EXPECT_EQ(Settings::GetString("player_android_id"), "kept");
    EXPECT_EQ(Settings::GetString("player_adid"), "advert-4711");
    EXPECT_THAT(Settings::GetString("player_guid"), MatchesRegex("[0-9a-f]{32}"));
    EXPECT_FALSE(log.Contains("advert-4711") || log.Contains(Settings::GetString("player_guid")));
    EXPECT_FALSE(Application::FrameCap());
}

TEST_F(BootObjectTest, PauseAndResumeFireEventsWhileTheModulesRun) {
    BootOffline();
    std::vector<int64_t> absences;
    // The event carries the length of the absence in milliseconds.
    const auto note = [&](EventArgs& args) { absences.push_back(args.Get<int64_t>(0)); };
    EventMgr::RegisterEvent(TEventType::ApplicationResume, Callback<EventArgs&>(note), "Test");
    const auto stayAway = [&](double seconds) {
        Application::SetPaused(true);
        clock.Advance(seconds);
        Application::SetPaused(false);
    };

    stayAway(2);
    Main::DeInit();
    // After DeInit this pause must fire nothing, so the list holds the first 2000 but no 3000.
    stayAway(3);

    EXPECT_THAT(absences, ElementsAre(2000));
}

TEST_F(BootObjectTest, AfterASecondInitTheGameWorksAsAfterTheFirst) {
    // Plays long enough for soldiers of the idle battle to die and come back.
    const auto playsAtHome = [this] {
        const bool isHome = RunUntil([this] {
            // The clock moves on by one frame with each check, so that whatever waits for time can
            // finish before the home screen appears.
            clock.Advance(kFrameSeconds);
            const Ref<UI::UIBase> home = UI::WndMgr::Get("UIMainView");
            return home && home->IsShow();
        });
        RunSeconds(7);
        return isHome;
    };
    const auto sounding = [] {
        std::vector<std::string> clips;
        for (const Ref<Component>& component : Scenes::RunningComponents()) {
            const Ref<SoundSource> source = component.As<SoundSource>();
            if (source && source->IsPlaying()) clips.push_back(source->clip->Name());
        }
        return clips;
    };
    // These hooks belong before the first scene, so they run ahead of the boot that loads it.
    StartupHook::RunAll(StartupHook::Moment::BeforeFirstScene);
    BootOffline();
    ASSERT_TRUE(playsAtHome());
    const std::vector<std::string> music = sounding();
    // Exactly one clip plays. Comparing with it after each restart would reveal music that is
    // missing or playing twice.
    ASSERT_THAT(music, SizeIs(1));

    // Several rounds are needed to notice leftovers that build up with each start.
    for (int start = 0; start < 4; ++start) {
        const Ref<UI::UIBase> formerHome = UI::WndMgr::Get("UIMainView");
        Main::DeInit();
        Main::Init([] { GSSwitchMgr::AddStage(std::make_shared<GSDemoFTE>()); });
        // A Ref tests false once its object is destroyed, so this shows that the former home
        // screen is really gone and not just hidden.
        EXPECT_FALSE(formerHome);
        ASSERT_TRUE(playsAtHome());
        EXPECT_EQ(sounding(), music);
    }

    const auto guards = [] {
        std::vector<Vector3> places;
        for (const auto& guard : FakeWarManage::I().fakeWarSelf->GetAllActors()) places.push_back(guard->WorldPos());
        return places;
    };
    // The places are taken before two seconds of play, so a difference afterwards means that the
    // idle battle is moving.
    const std::vector<Vector3> before = guards();
    bool fired = false;
    Qelt::NTimer::CountDown(0.5f, [&] { fired = true; });
    RunSeconds(2);
    EXPECT_TRUE(fired);
    EXPECT_NE(guards(), before);
    // The event has an effect only if its handler was registered again by the last start.
    EventMgr::FireEvent(TEventType::OpenSyntheseTouch);
    EXPECT_TRUE(Game::InputMgr::I().synthesisCtrl->IsCanTouch);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(BootObjectTest, WithAnUnusableLocalContentServerTheShippedBundlesAreUsed) {
    const TemporaryFolder data;
    // Links to the real data stand in a temporary folder, so the extra file can be added without
    // touching the shipped content.
    for (const auto& entry : std::filesystem::directory_iterator(Folders::Data())) {
        std::filesystem::create_symlink(entry.path(), data / entry.path().filename());
    }
    data.Write("localcdn.txt", "nowhere");
    Folders::SetData(data.Path());
    // Switches the entrance request off, which leaves the content server named in the file as the
    // only one to ask.
    Qelt::Entrance::NeedDoEntranceReq = false;

    Boot("{}");
    ASSERT_TRUE(RunUntil(Main::Inited));

    EXPECT_TRUE(log.Contains("GetLocalVersion: Fail to get version file from cdn, "));
    EXPECT_FALSE(log.Contains("EntranceReq"));
    EXPECT_TRUE(Qelt::ResourceMgr::LoadSprite("Assets/Battlefield/fir.png"));
}

}  // namespace
