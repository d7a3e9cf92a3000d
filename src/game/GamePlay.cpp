#include "game/GamePlay.h"

#include "battle/levels/GameLevelMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "foundation/audio/GameAudioID.h"
#include "game/board/InputMgr.h"
#include "game/board/TerrainMgr.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"
#include "game/screens/Screens.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/level/UISettlement.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

using Game::Data::GameData;
using Game::Sprite::FakeWar::FakeWarManage;
using Qelt::Localization::LocalizationMgr;

namespace Game::GamePlay {
namespace {

bool gHomePending = false;

void UpdateIdleReward() {
    if (const auto& reward = FakeWarManage::I().fakeWarReward) reward->CalculateFakeWarReward();
}

/// Called after the server's save record has replaced the local record. Sets the game up again from the new record.
/// Otherwise, the next change would write the old board and currency into this record.
void Restart() {
    if (!GameLevelMgr::I().playerArmy) return;
    const bool wasPlaying = !gHomePending;
    TearDown();
    SetUp();
    if (!wasPlaying) return;
    OpenHomeOnce();
    UITools::ShowMsgBox(LocalizationMgr::Get("ui_other_device_text"), "", LocalizationMgr::Get("LC_MENU_confirm_cap"));
}

template <class Panel>
bool IsOpen() {
    const Ref<Panel> panel = UI::WndMgr::Get<Panel>();
    return panel && panel->IsShow();
}

}  // namespace

void SetUp() {
    GameData::I().ServerData().beforeStore = &UpdateIdleReward;
    GameData::I().ServerData().afterReplacement = &Restart;
    GameLevelMgr::I().Init();
    InputMgr::I().Init();
    TerrainMgr::I().Init();
    gHomePending = true;
}

bool OpenHomeOnce() {
    if (!std::exchange(gHomePending, false)) return false;
    UI::WndMgr::Show<UI::UIMainView>();
    // A fight stops the main music. Start it again if the login interrupted a fight.
    UI::GameScreen::EnsureMusic(GameAudioID::music_bg_main);
    return true;
}

bool IsInBattle() { return IsOpen<UI::UILevel>() || IsOpen<UI::UISettlement>(); }

void TearDown() {
    gHomePending = false;
    UI::Screens::HideAll();
    GameLevelMgr::I().Dispose();
    FakeWarManage::I().DropReward();
    GameData::I().ClearCache();
}

void Dispose() {
    TearDown();
    InputMgr::I().Dispose();
    FakeWarManage::I().Dispose();
}

}  // namespace Game::GamePlay
