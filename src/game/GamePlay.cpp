#include "game/GamePlay.h"

#include "battle/levels/GameLevelMgr.h"
#include "foundation/audio/GameAudioID.h"
#include "game/board/InputMgr.h"
#include "game/board/TerrainMgr.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"
#include "game/screens/Screens.h"
#include "game/screens/home/UIMainView.h"
#include "ui/panels/WndMgr.h"

using Game::Data::GameData;
using Game::Sprite::FakeWar::FakeWarManage;

namespace Game::GamePlay {
namespace {

bool isHomeDue = false;

void TallyIdleReward() {
    if (const auto& reward = FakeWarManage::I().fakeWarReward) reward->CalculateFakeWarReward();
}

/// What stands on the old record would be saved into the new one.
void BeginAnew() {
    if (!GameLevelMgr::I().playerArmy) return;
    const bool wasPlaying = !isHomeDue;
    TearDown();
    SetUp();
    if (wasPlaying) OpenHomeOnce();
}

}  // namespace

void SetUp() {
    GameData::I().ServerData().beforeStore = &TallyIdleReward;
    GameData::I().ServerData().afterReplacement = &BeginAnew;
    GameLevelMgr::I().Init();
    InputMgr::I().Init();
    TerrainMgr::I().Init();
    isHomeDue = true;
}

bool OpenHomeOnce() {
    if (!std::exchange(isHomeDue, false)) return false;
    UI::WndMgr::Show<UI::UIMainView>();
    // The login may have broken into a fight, which had silenced it.
    UI::GameScreen::EnsureMusic(GameAudioID::music_bg_main);
    return true;
}

void TearDown() {
    isHomeDue = false;
    UI::Screens::HideAll();
    GameLevelMgr::I().Dispose();
    FakeWarManage::I().DropReward();
    GameData::I().ForgetPlayer();
}

void Dispose() {
    TearDown();
    InputMgr::I().Dispose();
    FakeWarManage::I().Dispose();
}

}  // namespace Game::GamePlay
