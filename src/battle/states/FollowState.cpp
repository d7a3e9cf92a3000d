/*
 * Chases a target on behalf of two states: one polls until the target is in range and attacks it,
 * the other bridges the attack cool-down. TBaseMoveState does the walking, which its Init starts
 * and its Exit ends. The timers here only decide when to attack or to send an event to the FSM.
 */
#include "battle/states/FollowState.h"

#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"

using Game::Config::GameConfig;

FollowState::FollowState() : FollowState(StateConfig::STATE_FOLLOW, GameConfig::FIND_NEW_TARGET_INTERAL_TIME) {}

void FollowState::Enter(const std::any& obj) {
    const auto* const params = std::any_cast<EnterParams>(&obj);
    // Without EnterParams in obj, the unit neither starts to follow nor starts a timer.
    if (!params) return;
    Init(params->target, params->isFollowPoint);
    checkAttackTime_.Every(GameConfig::CHECK_ATTACK_INTERAL_TIME, Bind(this, &FollowState::CheckCanAttack));
    findNewTargetTime_.Every(timeout_, Bind(this, &FollowState::FindNewTarget));
    isFinished_ = false;
}

void FollowState::Exit(int nextStateId, const std::any& obj) {
    TBaseMoveState::Exit(nextStateId, obj);
    checkAttackTime_.Stop();
    findNewTargetTime_.Stop();
}

void FollowState::CheckCanAttack() {
    if (!TargetLives()) {
        isFinished_ = true;
        // With isFollowPoint no event is sent, so the unit can walk on to the last position of the
        // dead target.
        if (!isFollowPoint) fsm->DispatchEvent(StateConfig::EVENT_FSM_TARGET_INVALID);
        return;
    }
    if (!actor->FightComp().IsInAttackRange(*target)) return;
    isFinished_ = true;
    if (target->FightComp().IsCanBeAttack()) actor->FightComp().Attack(target);
}

void FollowState::FindNewTarget() {
    // The timer repeats, but the exchange lets only the first expiry send the event, and none once
    // CheckCanAttack has set the flag.
    if (!std::exchange(isFinished_, true)) fsm->DispatchEvent(StateConfig::EVENT_FSM_FIND_NEW_TARGET);
}

void IdleState::Enter(const std::any& /*obj*/) {
    SpriteFightComp& fight = actor->FightComp();
    if (!fight.IsTargetValid()) {
        const Ref<TActor> enemy = SpriteManager::I().FindOtherCampNearSprite(*actor);
        if (!enemy) return fsm->DispatchEvent(StateConfig::EVENT_FSM_FIND_NEW_TARGET);
        fight.target = enemy;
    }
    // If the cool-down is already over, the event goes out from within Enter, and neither the
    // timer nor the following starts.
    if (fight.AttackCDRemainingTime() <= 0) return OnAttackCDDone();
    time_.After(fight.AttackCDRemainingTime(), Bind(this, &IdleState::OnAttackCDDone));
    Init(fight.target, /*followPoint=*/false);
}

void IdleState::Exit(int nextStateId, const std::any& obj) {
    time_.Stop();
    TBaseMoveState::Exit(nextStateId, obj);
}

void IdleState::OnAttackCDDone() { fsm->DispatchEvent(StateConfig::EVENT_FSM_ATTACK_CD_COMPLETE); }
