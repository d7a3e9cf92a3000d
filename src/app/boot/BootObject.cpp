/*
 * Holds what the boot components share: the first frame runs the derived class's Init and Boot,
 * and each frame is passed on to Main. A derived Boot awaits RequestEntrance before InitVerRes,
 * because the download address is part of the entrance information. Game data is pushed before a
 * pause or an exit and synced after the return.
 */
#include "app/boot/BootObject.h"

#include "app/boot/Main.h"
#include "app/loading/LogoLoading.h"
#include "app/loading/WaitHint.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/loop/Application.h"
#include "engine/scene/SceneObject.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameTime.h"

namespace {

using Qelt::Entrance;
using Qelt::Localization::LocalizationMgr;

constexpr int kAttemptsBeforePause = 2;
constexpr float kPauseSeconds = 5;

std::string ExplainMissingEntrance() {
    if (!Entrance::HasAddress()) return LocalizationMgr::Get("LC_MENU_wait_unconfigured");
    return LocalizationMgr::Get("LC_MENU_wait_unreachable") + "\n" + LocalizationMgr::Get("LC_MENU_wait_trying");
}

}  // namespace

int BootObject::LanguageID() const { return LocalizationMgr::LanguageID; }

void BootObject::SetLanguageID(int id) {
    LocalizationMgr::LanguageID = id + 1;
    language_ = LocalizationMgr::Language();
}

void BootObject::WhenCreated() { Owner().SurviveSceneLoads(); }

void BootObject::FirstFrame() {
    Init();
    StartTask(Boot());
}

Task BootObject::RequestEntrance() {
    WaitHint hint(LocalizationMgr::Get("LC_MENU_wait_servers"));
    // Odd attempts are repeated at once, and even ones are followed by a pause: attempts 1 and 2
    // run back to back, then the hint appears for 5 seconds before attempt 3. If no request is
    // needed, the loop does not run.
    for (int attempts = 1; Entrance::NeedDoEntranceReq; ++attempts) {
        co_await Entrance::EntranceReq();
        // Success is tested first, so a successful second attempt shows no error and does not
        // wait.
        if (!Entrance::NeedDoEntranceReq || attempts % kAttemptsBeforePause != 0) continue;
        hint.Show(ExplainMissingEntrance());
        LogoLoading::ToggleNetworkErrorMark(true);
        co_await Wait::Seconds(kPauseSeconds);
        LogoLoading::ToggleNetworkErrorMark(false);
    }
}

Task BootObject::InitVerRes() {
    const WaitHint hint(LocalizationMgr::Get("LC_MENU_wait_updates"));
    co_await resources_.InitVerRes(Entrance::GetEntranceInfo("cdn_url"));
    // If the download left the bundles uninitialized, the content that ships with the program is
    // loaded instead.
    if (!AB::Bundles::IsInitialized()) co_await resources_.LoadShippedRes();
}

// Has no effect while Boot is still running, because Main ignores updates until its modules are
// initialized.
void BootObject::EachFrame() { Main::Update(); }

void BootObject::LateInFrame() { Main::LateUpdate(); }

void BootObject::WhenApplicationPaused(bool paused) {
    // Before Main is initialized, the game data and the event listeners are not ready for a pause
    // or resume.
    if (!Main::Inited()) return;
    if (paused) {
        Game::Data::GameData::I().ServerData().PushBeforeLeaving();
        EventMgr::FireEvent(TEventType::ApplicationPause);
    } else {
        Game::Data::GameData::I().ServerData().SyncAfterReturn();
        EventMgr::FireEvent(TEventType::ApplicationResume, {GameTime::DurationSinceLastAppPause()});
    }
}

void BootObject::WhenApplicationQuits() {
    // If the game is paused, `WhenApplicationPaused` has already called `PushBeforeLeaving`. If that call has timed
    // out, a second call would only wait again.
    if (!Application::IsPaused()) Game::Data::GameData::I().ServerData().PushBeforeLeaving();
}

void BootObject::WhenDestroyed() { Main::DeInit(); }
