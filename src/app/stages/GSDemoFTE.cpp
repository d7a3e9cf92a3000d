/*
 * Brings the player from the login into the battle scene. `Update` runs as a small state machine
 * until the stage is prepared: it requests the scene, waits for it, and then waits for the data in
 * `AwaitServer`. Success queues `GSDemoGamePlay`; both kinds of failure abort the stage and show
 * an offer.
 */
#include "app/stages/GSDemoFTE.h"

#include "app/stages/GSDemoGamePlay.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "base/Guard.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "core/scenes/GameSceneMgr.h"
#include "foundation/audio/AudioMgr.h"
#include "game/GamePlay.h"
#include "game/save/GameData.h"
#include "net/link/GameClock.h"

using Qelt::GameSceneMgr;

Task GSDemoFTE::Prepare() {
    sceneRequested_ = false;
    serverWatch_.reset();
    updateTime_ = {};
    // Requests the scene now instead of in the next frame.
    Update();
    return GSBase::Prepare();
}

void GSDemoFTE::Update() {
    if (Prepared()) return;
    if (GameSceneMgr::CurrentLevelScene() == kBattleScene) return AwaitServer();
    if (GameSceneMgr::IsLoading()) return;
    // A second arrival here means that loading has ended without the battle scene becoming
    // current.
    if (std::exchange(sceneRequested_, true)) return OnSceneFailed();
    GameSceneMgr::LoadScene(kBattleScene, Qelt::SceneLoading::InBackground, "", SceneMode::Additive);
}

// Starts the game only with the player's save record and the server's time. Otherwise the game would start with wrong
// values and later save these values.
void GSDemoFTE::AwaitServer() {
    const Game::Data::ServerGameData& save = Game::Data::GameData::I().ServerData();
    const bool canPlay = save.GetSyncData() && GameClock::IsSet();
    updateTime_.Count();
    const bool awaitsUpdate = save.AwaitsServerCopy() && updateTime_.Total() < kLongestUpdateMilliseconds;
    if (!canPlay || awaitsUpdate) {
        // Created once per wait. A new watch in each frame would restart the time-out.
        if (!serverWatch_) serverWatch_.emplace().Start("the request for the save record or the time");
        if (!serverWatch_->HasFailed()) return;
    }
    serverWatch_.reset();
    if (canPlay) return PrepareAfterSceneLoaded();
    // Makes `Prepared` true, so that `Update` stops and the offer appears once.
    Abort();
    LoginFailure::OfferRestart();
}

void GSDemoFTE::PrepareAfterSceneLoaded() {
    InitManager();
    SetPrepared(true);
    // Moves the bar to 95, for example from 40, so that `LateUpdate` fills it in five frames.
    SetProgress(kHoldingProgress);
    if (IsInCharge()) GSSwitchMgr::AddStage(std::make_shared<GSDemoGamePlay>());
}

void GSDemoFTE::OnSceneFailed() {
    Qelt::D::Error("The scene {0} could not be loaded", kBattleScene);
    Abort();
    LoginFailure::OfferReload();
}

void GSDemoFTE::InitManager() {
    Game::GamePlay::SetUp();
    Qelt::Localization::LocalizationMgr::Init();
    Guard([] { AudioMgr::Instance()->PreLoadAudio(); });
}
