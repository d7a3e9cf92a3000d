#include "app/stages/GSDemoGamePlay.h"

#include "app/loading/LogoLoading.h"
#include "app/services/BILog.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/MainConfig.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/frame/NTimer.h"
#include "game/GamePlay.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "ui/panels/WndMgr.h"

namespace {

constexpr float kUncoverDelaySeconds = 0.1f;

void UncoverGame() {
    EventMgr::FireEvent(TEventType::HideCommonBlureBackground);
    Game::GamePlay::OpenHomeOnce();
    LogoLoading::HideLoading(false);
}

void SwitchToMainMusic() {
    AudioMgr& audio = *AudioMgr::Instance();
    audio.Stop(GameAudioID::music_bg_loading);
    if (audio.IsPlayMusic()) {
        audio.PlayMusic(GameAudioID::music_bg_main);
    } else {
        audio.Stop(GameAudioID::music_bg_main);
    }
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
    if (std::exchange(firstInit_, false)) {
        BILog::UserFte("loading_100", "event");
        SwitchToMainMusic();
    }
    if (!MainConfig::I->isNoNet && !GameServer::IsConnected() && IsInCharge()) GoOffline();
    return GSBase::Enter();
}

void GSDemoGamePlay::DeInitManager() { UI::WndMgr::Hide("UIMainView"); }
