/*
 * Runs a fight from its start to the result screen. `PlayerArmyFindTarget` must come before
 * `EnemyArmyFindTarget`, because it sets the phase to `Running`, and `FightEnd` ignores calls in
 * any other phase. `FightEnd` starts a named task that lets the winners cheer, waits, and then
 * pays and shows the result. `Leave` stops that task by its name.
 */
#include "battle/fight/FightManager.h"

#include <algorithm>
#include <cmath>

#include "battle/levels/GameLevelMgr.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/FightingCamController.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/tasks/CoroutineMgr.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/progress/Victory.h"
#include "game/screens/level/UILevel.h"
#include "net/events/EventMgr.h"
#include "ui/panels/WndMgr.h"

namespace Game::Sprite::Fight {
namespace {

// `FightEnd` starts the task under this name and `Leave` looks it up by the same name, so both
// must use this constant.
constexpr char kEndTaskName[] = "ShowFightEndEffect";

}  // namespace

void FightManager::PlayerArmyFindTarget() {
    // Stops the end task of an earlier fight, which could otherwise clear the area and show its
    // result in the middle of the new one. It comes before the phase is set, because it turns
    // `Running` into `Done`.
    Leave();
    phase_ = Phase::Running;
    for (const Ref<TActor>& soldier : GameLevelMgr::I().playerArmy->GetArmyActors()) {
        soldier->PrewarComp().StartSpritePrewarBehavior();
    }
}

void FightManager::EnemyArmyFindTarget() {
    GameLevelMgr& levels = GameLevelMgr::I();
    if (levels.gameLevel->actorList.empty()) return FightEnd(SpriteCampEnum::CAMP_ENEMY);

    for (const Ref<TActor>& soldier : levels.gameLevel->actorList) {
        // Enemies with a nonzero `BeginAi` make a first move like the player's soldiers. The
        // others go straight to the attack at war speed.
        if (soldier->Data->ArmyTable->BeginAi() != 0) {
            soldier->PrewarComp().StartSpritePrewarBehavior();
        } else {
            soldier->MoveComp().SetWarMoveSpeed();
            CommonSoldierBehavior(soldier);
        }
    }
    levels.playerArmy->UpdateSpriteAliveCount();
    levels.gameLevel->UpdateSpriteAliveCount();
}

void FightManager::CommonSoldierBehavior(Ref<TActor> actor) {
    if (!actor || actor->Data->IsDie) return;
    if (const Ref<TActor> enemy = SpriteManager::I().FindOtherCampNearSprite(*actor)) actor->FightComp().Attack(enemy);
}

int FightManager::Hurt(Ref<TActor> attacker, Ref<TActor> target) {
    if (!attacker || !target) return 0;
    const float attack = attacker->Data->GetAttribute(SpriteConfig::SPRITE_ATK);
    const float defence = target->Data->GetAttribute(SpriteConfig::SPRITE_DEF);
    const float hitPoints = target->Data->GetAttribute(SpriteConfig::SPRITE_CURR_HP);
    const float third = std::nearbyint(attack / 3);
    // An attack of 100 against a defence of 80 gives max(1, 20, 33) = 33, and a target with 25 hit
    // points loses only 25.
    return Maths::TruncateToInt(std::min(hitPoints, std::max({1.0f, attack - defence, third})));
}

void FightManager::CalculateHurt(Ref<TActor> attacker, Ref<TActor> target) {
    if (attacker && target) target->FightComp().Hurt(Hurt(attacker, target), attacker);
}

void FightManager::CalculateHurt(Ref<TActor> attacker, std::span<const Ref<TActor>> targetList) {
    // The references are tested again for each target, so a unit that an earlier hit has destroyed
    // is skipped.
    for (const Ref<TActor>& target : targetList) CalculateHurt(attacker, target);
}

void FightManager::FightEnd(SpriteCampEnum winCamp) {
    if (!IsRunning()) return;
    // Set before the rest, so a second call, for example when the other camp also loses its last
    // unit, has no effect.
    phase_ = Phase::Done;
    Qelt::CoroutineMgr::StartCoroutine(ShowFightEndEffect(winCamp), kEndTaskName);
    if (const Ref<FightingCamController> camera = FightingCamController::I()) camera->Dispose();
    if (const Ref<UI::UILevel> screen = UI::WndMgr::Get<UI::UILevel>()) screen->StopTouchSpawn();
}

Task FightManager::ShowFightEndEffect(SpriteCampEnum winCamp) {
    IsWin = winCamp == SpriteCampEnum::CAMP_SELF;
    if (IsWin)
        PlayerWin();
    else
        EnemyWin();
    co_await Wait::Seconds(Config::GameConfig::FIGHT_END_DELAY_SHOW_EFFECT_TIME);

    SpriteManager::I().ClearAreaSprite();
    // A practice skips the reward and the result screen, but the event below is fired in both
    // cases.
    if (!GameLevelMgr::I().CurrentPractice()) {
        if (IsWin) Data::Victory::GrantRewards();
        if (const Ref<UI::UILevel> screen = UI::WndMgr::Get<UI::UILevel>()) screen->ShowSettlement();
    }
    EventMgr::FireEvent(TEventType::ShowGameLevelRecovery);
}

void FightManager::Leave() {
    // Before the first fight the phase stays `NotBegun`, so `IsFightDone` remains false.
    if (IsRunning()) phase_ = Phase::Done;
    if (Qelt::CoroutineMgr::HasCoroutine(kEndTaskName)) Qelt::CoroutineMgr::StopCoroutine(kEndTaskName);
}

void FightManager::SetIsFightDone(bool done) {
    // Passing false during a running fight changes nothing, because the fight is not done anyway.
    // Passing true ends it without cheering or a reward.
    if (done != IsFightDone()) phase_ = done ? Phase::Done : Phase::NotBegun;
}

void FightManager::PlayerWin() {
    const PlayerArmy& army = *GameLevelMgr::I().playerArmy;
    for (const auto& cell : army.armyFormation) cell->ArmyChangeWinState();
    for (const auto& spawned : army.runtimeSpawnArmyFormation) spawned->ArmyChangeWinState();
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) audio->PlaySound(GameAudioID::solider_cheer);
}

void FightManager::EnemyWin() {
    for (const Ref<TActor>& soldier : GameLevelMgr::I().gameLevel->actorList) {
        if (!soldier->Data->IsDie) soldier->StateComp().Win();
    }
}

}  // namespace Game::Sprite::Fight
