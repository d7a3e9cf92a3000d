#include "app/stages/GSDemoGamePlay.h"

#include "app/loading/LogoLoading.h"
#include "app/services/BILog.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/MainConfig.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/content/Content.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/frame/NTimer.h"
#include "game/GamePlay.h"
#include "game/tutorial/TutorialMgr.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace {

constexpr float kUncoverDelaySeconds = 0.1f;

/// Opens the home screen and hides the loading screen after a login. Does nothing after a reconnection, because the
/// game is then already visible.
void UncoverGame() {
    if (!Game::GamePlay::OpenHomeOnce()) return;
    EventMgr::FireEvent(TEventType::HideCommonBlureBackground);
    // The start needs more heap memory than the game. Return the unused part to the system.
    Content::ReleaseUnused();
    LogoLoading::HideLoading(false);
}

void SwitchToMainMusic() {
    AudioMgr& audio = *AudioMgr::Instance();
    if (audio.IsPlayMusic()) {
        audio.PlayMusic(GameAudioID::music_bg_main);
    } else {
        audio.Stop(GameAudioID::music_bg_main);
    }
}

/// Shows a message box once if the settings cannot be saved. Waits until no other `UIMsgBoxs` is open and no tutorial
/// step is running, because the tutorial's dialogue covers message boxes.
Task WarnOfFailedSave() {
    using Qelt::Localization::LocalizationMgr;
    co_await Wait::Until([] {
        const Ref<UI::UIMsgBoxs> box = UI::WndMgr::Get<UI::UIMsgBoxs>();
        return Settings::WriteFailed() && (!box || !box->IsShow()) &&
               Game::Tutorial::TutorialMgr::I().IsCurStep(Game::Tutorial::TutorStep::STEP_NONE);
    });
    UITools::ShowMsgBox(LocalizationMgr::Get("LC_MENU_save_fail"), LocalizationMgr::Get("LC_MENU_warning_cap"),
                        LocalizationMgr::Get("LC_MENU_confirm_cap"));
}

void GoOffline() { GSSwitchMgr::AddStage(std::make_shared<GSDemoOfflinePlay>()); }

}  // namespace

void HLDemoGamePlay::Handler(TEventType type, const EventArgs& args) {
    GSHandler::Handler(type, args);
    GoOffline();
}

Task GSDemoGamePlay::Prepare() {
    SetPrepared(true);
    return GSBase::Prepare();
}

Task GSDemoGamePlay::Enter() {
    Qelt::NTimer::CountDown(kUncoverDelaySeconds, &UncoverGame);
    AudioMgr::Instance()->Stop(GameAudioID::music_bg_loading);
    if (std::exchange(firstInit_, false)) {
        BILog::UserFte("loading_100", "event");
        SwitchToMainMusic();
        Scheduler::Start(WarnOfFailedSave());
    }
    if (!MainConfig::I->isNoNet && !GameServer::IsConnected() && IsInCharge()) GoOffline();
    return GSBase::Enter();
}

void GSDemoGamePlay::DeInitManager() { UI::WndMgr::Hide("UIMainView"); }
