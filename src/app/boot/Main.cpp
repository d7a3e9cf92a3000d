/*
 * Initializes the modules in a fixed order and then updates them from the frame callbacks of the
 * boot component. gInitialized connects the two parts: until Init has set it, and after DeInit has
 * cleared it, Update and LateUpdate return at once. ReStart keeps the modules initialized and only
 * replaces the stages and closes the login panels.
 */
#include "app/boot/Main.h"

#include "app/account/LoginPanel.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/SDK.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSDemoLogout.h"
#include "app/stages/GSSwitchMgr.h"
#include "battle/timers/QueueAction.h"
#include "battle/timers/Tick.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameInstance.h"
#include "core/scenes/GameSceneMgr.h"
#include "core/tasks/ThreadMgr.h"
#include "engine/loop/Time.h"
#include "foundation/audio/AudioManager.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/frame/NTimer.h"
#include "game/GamePlay.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/GameTime.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetMgr.h"
#include "ui/actions/TrackMgr.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/input/InputMgr.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/UIMgr.h"

namespace {

constexpr int kAudioCapacity = 10;

bool gInitialized = false;

}  // namespace

void Main::Init(Callback<> onInitOver) {
    InitBaseModules();
    InitHotModules();
    InitLogicModules();
    // Set before the callback, so that code called from onInitOver already sees Inited() return
    // true.
    gInitialized = true;
    onInitOver();
}

void Main::InitBaseModules() {
    // `EventMgr::Initialize` removes all listeners. First stop the stages and the game, because they do not work
    // without their listeners.
    GSSwitchMgr::AbortAll();
    Game::GamePlay::Dispose();

    Qelt::ThreadMgr::Init();
    EventMgr::Initialize();
    Qelt::NetMgr::Init();
    Qelt::UIActionMgr::Init();
    Qelt::TrackMgr::Init(Qelt::TrackMgr::kGameTracks);
    Qelt::UIMgr::Initialize();
    Qelt::GameSceneMgr::Init();
    Qelt::InputMgr::Init();
    MessageMgr::Init();
    GameServer::Init();
    Qelt::FrameUpdateMgr::Init();
    Qelt::NTimer::Init();
    PlatformInfo::I().Init();
    SDK::I().Init();
    AudioMgr::Initialize("AudioRoot1");
    Qelt::AudioManager::Initialize("AudioRoot", kAudioCapacity);
    // Must be called before `WndMgr::Initialize`, which preloads screens with localized labels.
    Qelt::Localization::LocalizationMgr::Init();
    UI::WndMgr::Initialize();
    // Through this hook, UI code can call ReStart without including Main.
    UI::GameHooks::Get().restart = &Main::ReStart;
    LoginMgr::I().Init();
    GameTime::Init();
    Game::Config::GameInstance::Init();
}

bool Main::Inited() { return gInitialized; }

void Main::DeInit() { gInitialized = false; }

// The order decides what a step sees. A change made by one step is visible to the steps below it
// in the same frame, but to those above it only in the next: input reaches the frame updates at
// once and the stages one frame later.
void Main::Update() {
    if (!gInitialized) return;
    Qelt::ThreadMgr::FixedUpdate();
    GSSwitchMgr::Update();
    Qelt::NetMgr::FixedUpdate();
    Qelt::InputMgr::Update();
    Qelt::UIActionMgr::Update();
    Qelt::FrameUpdateMgr::RenderingUpdate(Time::Delta());
    // Runs between the two frame updates, so callbacks of RenderingUpdate still see the game time
    // of the previous frame, and those of FixedUpdate see the new one.
    GameTime::Update();
    // Despite its name, this is called once in each rendered frame with that frame's duration, not
    // at a fixed interval.
    Qelt::FrameUpdateMgr::FixedUpdate(Time::Delta());
    QueueAction::Update();
    Tick::Update();
    Tick::FixedUpdate();
}

void Main::LateUpdate() {
    if (!gInitialized) return;
    GSSwitchMgr::LateUpdate();
    Qelt::FrameUpdateMgr::LateUpdate(Time::Delta());
    Tick::LateUpdate();
}

void Main::ReStart() {
    // The running stage is aborted first, so that it does not go on beside the stages added below.
    GSSwitchMgr::AbortCurrentStage();
    // Only a logged-in player needs the logout stage. It is added before the gateway stage, so
    // that the old session ends before a new login starts.
    if (LoginMgr::I().IsLogin()) GSSwitchMgr::AddStage(std::make_shared<GSDemoLogout>());
    GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
    UI::LoginPanel::CloseAll();
}
