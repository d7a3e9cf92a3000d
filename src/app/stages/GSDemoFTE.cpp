#include "app/stages/GSDemoFTE.h"

#include "app/stages/GSDemoGamePlay.h"
#include "app/stages/GSSwitchMgr.h"
#include "app/stages/LoginFailure.h"
#include "battle/levels/GameLevelMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "core/scenes/GameSceneMgr.h"
#include "foundation/audio/AudioMgr.h"

using Qelt::GameSceneMgr;

Task GSDemoFTE::Prepare() {
    sceneRequested_ = false;
    Update();
    return GSBase::Prepare();
}

void GSDemoFTE::Update() {
    if (Prepared()) return;
    if (GameSceneMgr::CurrentLevelScene() == kBattleScene) return PrepareAfterSceneLoaded();
    if (GameSceneMgr::IsLoading()) return;
    if (std::exchange(sceneRequested_, true)) return GiveUp();
    GameSceneMgr::LoadScene(kBattleScene, Qelt::SceneLoading::InBackground, "", SceneMode::Additive);
}

void GSDemoFTE::PrepareAfterSceneLoaded() {
    SetPrepared(true);
    SetProgress(kHoldingProgress);
    if (IsInCharge()) GSSwitchMgr::AddStage(std::make_shared<GSDemoGamePlay>());
    InitManager();
}

void GSDemoFTE::GiveUp() {
    Qelt::D::Error("The scene {0} could not be loaded", kBattleScene);
    Abort();
    LoginFailure::OfferReload();
}

void GSDemoFTE::InitManager() {
    Qelt::Localization::LocalizationMgr::Init();
    GameLevelMgr::I().Init();
    AudioMgr::Instance()->PreLoadAudio();
}
