#include "battle/states/DieState.h"

#include "base/Guard.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteManager.h"
#include "battle/units/TActor.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"
#include "ui/notices/GetResources.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/UIMgr.h"

namespace {

void FloatCoins(Vector3 position, int coins) {
    if (!Qelt::UIMgr::UIRoot()) return;
    if (UI::WndMgr::Get<UI::GetResources>()) return UI::WndMgr::Show<UI::GetResources>()->UpdateData(position, coins);

    const auto first = std::make_shared<UI::UIGetResourceInitData>();
    first->pot_World = position;
    first->coin_Num = coins;
    UI::WndMgr::Show<UI::GetResources>(first);
}

}  // namespace

void DieState::Enter(const std::any& /*obj*/) {
    actor->Data->IsDie = true;
    actor->MoveComp().Enable(false);
    actor->VisibleComp().SetVisibleSpriteRender(false);
    actor->EffectComp().PlayDieEffect(true, Bind(this, &DieState::OnDieAnimDone));

    if (!actor->Data->IsOfIdleBattle()) {
        // Count the gold first. The second call may end the fight, and no gold is counted after the end.
        OpenDieGetCoin();
        GameLevelMgr::I().UpdateAliveSpriteCount(actor);
    } else if (actor->Data->FakeType == Game::Level::FakeTypeEnum::ENEMY_FAKE) {
        Game::Sprite::FakeWar::FakeWarManage::I().OnEnemyFell(*actor);
    }
}

void DieState::Exit(int /*nextStateId*/, const std::any& /*obj*/) { actor->EffectComp().PlayDieEffect(false); }

/// Adds this enemy's share of the level's gold to `levelGold` and shows it. The player gets the gold only after a
/// victory. The share is the remaining gold, divided by the number of enemies that are not counted yet. So the last
/// enemy's share is all the remaining gold.
void DieState::OpenDieGetCoin() {
    const GameLevelMgr& levels = GameLevelMgr::I();
    if (actor->Data->SpriteCamp == SpriteCampEnum::CAMP_SELF || !levels.gameLevel) return;
    Game::Data::CurrencyGameData& purse = Game::Data::GameData::I().CurrencyData();
    const int unpaid = levels.gameLevel->LevelSoliderCount - purse.levelDieCount;
    if (unpaid <= 0 || Game::Sprite::Fight::FightManager::I().IsFightDone()) return;

    const int coins = (levels.CurrentReward() - purse.levelGold) / unpaid;
    purse.levelGold += coins;
    ++purse.levelDieCount;
    Guard([&] { FloatCoins(actor->WorldPos(), coins); });
}

void DieState::OnDieAnimDone(const std::any& /*obj*/, Game::Effect::TSEffect1& /*effect*/) {
    if (!actor->Data->IsOfIdleBattle()) SpriteManager::I().SetIdleSprite(*actor);
}
